import { ConventionData } from '../../../common/data/ConventionData';
import { RoundRecord } from '../../../common/data/RoundRecord';
import type { JsonType } from '../../../common/json/JsonType';
import { list, nullable, text } from '../../../common/json/kinds';
import { optional, record } from '../../../common/json/record';
import type { RoundStateSerialized } from '../../../core/object/RoundStateSerialized';

/** An offline game as it is saved. Its bots are those of the settings. */
export interface GameStateData {
  /** The finished deals in the order played. */
  readonly history: readonly RoundStateSerialized[];
  /** The game's start in milliseconds since 1970, in digits; null when there is no game. */
  readonly id: string | null;
  /** The deal in play. */
  readonly round: RoundStateSerialized | null;
  /** Its rules. Older records are without them. */
  readonly convention?: ConventionData;
}

/** What is saved when no game is going on. */
export const noGame: GameStateData = { history: [], id: null, round: null };

const Game: JsonType<GameStateData> = record({
  history: list(RoundRecord),
  id: text,
  round: nullable(RoundRecord),
  convention: optional(ConventionData),
});

/** A record without an id is written like any other, but nobody can read it as a game. */
export const GameStateData: JsonType<GameStateData> = { ...Game, nothing: Game.write(noGame) };
