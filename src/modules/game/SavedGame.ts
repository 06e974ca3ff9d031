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

/** Creates the record in which a game is saved. */
export function create(game: GameState): GameStateData {
  if (game.id === undefined) return noGame;
  return {
    history: game.roundHistory,
    id: game.id,
    round: game.round.isDummy ? null : StateUtils.serialize(game.round),
    convention: serializeConvention(game.convention),
  };
}

/** Returns the rules of a saved game, or `fallback` for an older record that doesn't contain them. */
export const rulesOf = ({ convention }: GameStateData, fallback: Convention): Convention =>
  convention ? new Convention({ ...getPreset(convention.name ?? 'Sochi'), ...convention }) : fallback;

/** Describes how a saved game is stored. Reading fails if the game can't be continued. */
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
  /** The current deal. `undefined` if it was broken, so that the cards have to be dealt again. */
  readonly round?: RoundState;
}

/**
 * Reads a saved game, so that it can be continued. One deal that breaks the rules is tolerated, but doesn't
 * count. Throws if anything else is wrong.
 */
export function restore(data: GameStateData, fallback: Convention): Restored {
  const { id, round, history } = data;
  if (!id || !round) throw refuse('no deal');
  const convention = rulesOf(data, fallback);
  const last = StateUtils.deserialize(round, convention);
  const finished = history.map((record) => StateUtils.deserializeSnapshot(record, convention));
  // A deal that has just been finished is still on the table, but already in the history.
  const isInHistory = last.roundNum === history.length - 1;
  const isInOrder = finished.every((deal, num) => deal.roundNum === num);
  if (!isInOrder || !(isInHistory || last.roundNum === history.length)) throw refuse('deals out of order');

  const unsound = finished.filter((deal) => !isSound(deal) || deal.phase !== RoundPhase.COMPLETE);
  const isLastSound = isSound(last.now) && (!isInHistory || last.phase === RoundPhase.COMPLETE);
  if (unsound.length + Number(!isLastSound && !isInHistory) > 1) throw refuse('deals against the rules');
  // A broken deal is replaced by one in which nobody has bid. This way the other deals keep their numbers.
  const roundHistory = history.map((record, num) =>
    unsound.includes(finished[num]!) ? StateUtils.serialize(StateUtils.initial(finished[num]!)) : record,
  );
  return { convention, roundHistory, ...(isLastSound && { round: last }) };
}

const refuse = (reason: string) => new AppError(422, `game state is not valid: ${reason}`);

/** Whether a deal has all its cards and could come from a real game. */
function isSound(deal: RoundSnapshot): boolean {
  const hands = [deal.player0, deal.player1, deal.player2, deal.talon];
  const isDealt = hands.every((cards, place) => cards.length === (place < 3 ? 10 : 2));
  const { is_pass, is_misere, bc } = deal.start_bid;
  if (!isDealt || isDummy(deal.first_round, deal) || is_pass || is_misere || bc < 6) return false;
  if (StateValidateUtils.validateCreated(deal)) return false;

  let position = deal.with({ turns: [], offers: [], is_offer_confirmed: true, skipRoundTricks: [] });
  return deal.turns.every((card) => (position = position.appendCard(card)).isValidMove);
}
