import type { JsonType } from '../../common/json/JsonType';
import { storedAs } from '../../common/json/kinds';
import { Convention } from '../../core/model/Convention';
import { getPreset } from '../../core/model/convention/ConventionConfig';
import { RoundPhase } from '../../core/model/RoundPhase';
import type { RoundSnapshot } from '../../core/model/RoundSnapshot';
import type { RoundState } from '../../core/model/RoundState';
import type { RoundStateSerialized } from '../../core/object/RoundStateSerialized';
import { AppError } from '../../core/utils/AppError';
import { serializeConvention } from '../../core/utils/ConventionUtils';
import { isDummy } from '../../core/utils/PlayerUtils';
import * as StateUtils from '../../core/utils/StateUtils';
import * as StateValidateUtils from '../../core/utils/StateValidateUtils';
import { GameStateData, noGame } from '../persistence/data/GameStateData';
import type { GameState } from './GameState';

/** What is saved of a game. */
export function create(game: GameState): GameStateData {
  if (game.id === undefined) return noGame;
  return {
    history: game.roundHistory,
    id: game.id,
    round: game.round.isDummy ? null : StateUtils.serialize(game.round),
    convention: serializeConvention(game.convention),
  };
}

/** The rules of a saved game. Older records are without them, and go by the given ones. */
export const rulesOf = ({ convention }: GameStateData, fallback: Convention): Convention =>
  convention ? new Convention({ ...getPreset(convention.name ?? 'Sochi'), ...convention }) : fallback;

/** A record that is read only if its game can be gone on with. */
export const playable = (readRules: () => Convention): JsonType<GameStateData> => {
  const check = (data: GameStateData): GameStateData => {
    restore(data, readRules());
    return data;
  };
  return { ...storedAs(GameStateData, check, (data: GameStateData) => data), nothing: GameStateData.nothing };
};

interface Restored {
  readonly convention: Convention;
  readonly roundHistory: readonly RoundStateSerialized[];
  /** None when another one must be dealt in its place. */
  readonly round?: RoundState;
}

/**
 * What a saved game goes on with. One deal against the rules does not cost the game: it counts for nothing. Throws
 * when there is more amiss.
 */
export function restore(data: GameStateData, fallback: Convention): Restored {
  const { id, round, history } = data;
  if (!id || !round) throw refuse('no deal');
  const convention = rulesOf(data, fallback);
  const last = StateUtils.deserialize(round, convention);
  const finished = history.map((record) => StateUtils.deserializeSnapshot(record, convention));
  // A finished deal stays on the table when it is in the history already.
  const isInHistory = last.roundNum === history.length - 1;
  const isInOrder = finished.every((deal, num) => deal.roundNum === num);
  if (!isInOrder || !(isInHistory || last.roundNum === history.length)) throw refuse('deals out of order');

  const unsound = finished.filter((deal) => !isSound(deal) || deal.phase !== RoundPhase.COMPLETE);
  const isLastSound = isSound(last.now) && (!isInHistory || last.phase === RoundPhase.COMPLETE);
  if (unsound.length + Number(!isLastSound && !isInHistory) > 1) throw refuse('deals against the rules');
  // One that nobody has played keeps the place of the unsound one.
  const roundHistory = history.map((record, num) =>
    unsound.includes(finished[num]!) ? StateUtils.serialize(StateUtils.initial(finished[num]!)) : record,
  );
  return { convention, roundHistory, ...(isLastSound && { round: last }) };
}

const refuse = (reason: string) => new AppError(422, `game state is not valid: ${reason}`);

/** Whether a deal of which everything is known could have been played. */
function isSound(deal: RoundSnapshot): boolean {
  const hands = [deal.player0, deal.player1, deal.player2, deal.talon];
  const isDealt = hands.every((cards, place) => cards.length === (place < 3 ? 10 : 2));
  const { is_pass, is_misere, bc } = deal.start_bid;
  if (!isDealt || isDummy(deal.first_round, deal) || is_pass || is_misere || bc < 6) return false;
  if (StateValidateUtils.validateCreated(deal)) return false;

  let position = deal.with({ turns: [], offers: [], is_offer_confirmed: true, skipRoundTricks: [] });
  return deal.turns.every((card) => (position = position.appendCard(card)).isValidMove);
}
