import { ConventionData } from '../../../common/data/ConventionData';
import { RoundRecord } from '../../../common/data/RoundRecord';
import type { JsonType } from '../../../common/json/JsonType';
import { list, nullable, text } from '../../../common/json/kinds';
import { optional, record } from '../../../common/json/record';
import type { RoundStateSerialized } from '../../../core/object/RoundStateSerialized';

/** A saved offline game. It doesn't contain the strength of the bots, which comes from the settings. */
export interface GameStateData {
  /** The finished deals, oldest first. */
  readonly history: readonly RoundStateSerialized[];
  /** When the game was started, in ms since 1970, as a text. `null` if there is no game. */
  readonly id: string | null;
  /** The deal on the table, in progress or just finished. `null` if there is no game. */
  readonly round: RoundStateSerialized | null;
  /** The rules of the game. Older apps didn't store them. */
  readonly convention?: ConventionData;
}

/** The data that is stored when there is no game. */
export const noGame: GameStateData = { history: [], id: null, round: null };

const Game: JsonType<GameStateData> = record({
  history: list(RoundRecord),
  id: text,
  round: nullable(RoundRecord),
  convention: optional(ConventionData),
});

/** The JSON form of a saved game. If `noGame` is stored, reading it fails as if nothing were stored. */
export const GameStateData: JsonType<GameStateData> = { ...Game, nothing: Game.write(noGame) };
