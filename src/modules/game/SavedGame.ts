import { Convention } from '../../core/model/Convention';
import { getPreset } from '../../core/model/convention/ConventionConfig';
import { RoundPhase } from '../../core/model/RoundPhase';
import type { RoundSnapshot } from '../../core/model/RoundSnapshot';
import { AppError } from '../../core/utils/AppError';
import { serializeConvention } from '../../core/utils/ConventionUtils';
import { isDummy } from '../../core/utils/PlayerUtils';
import * as StateUtils from '../../core/utils/StateUtils';
import * as StateValidateUtils from '../../core/utils/StateValidateUtils';
import { GameStateData, noGame } from '../persistence/data/GameStateData';
import type { JsonType } from '../persistence/json/JsonType';
import { storedAs } from '../persistence/json/kinds';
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
export const rulesOf = ({ convention }: GameStateData, others: Convention): Convention =>
  convention ? new Convention({ ...getPreset(convention.name ?? 'Sochi'), ...convention }) : others;

/** A record that is read only if its game can be gone on with. */
export const playable = (readRules: () => Convention): JsonType<GameStateData> => {
  const check = (data: GameStateData): GameStateData => {
    if (!isPlayable(data, readRules())) throw new AppError(422, 'game state is not valid');
    return data;
  };
  return { ...storedAs(GameStateData, check, (data: GameStateData) => data), nothing: GameStateData.nothing };
};

/** Whether each deal obeys the rules, and each but the last has come to its end by them. */
export function isPlayable(data: GameStateData, others: Convention): boolean {
  const { round, history } = data;
  try {
    if (!round) return false;
    const convention = rulesOf(data, others);
    const finished = history.map((record) => StateUtils.deserialize(record, convention).now);
    const last = StateUtils.deserialize(round, convention).now;
    // A finished deal stays on the table when it is in the history already.
    const isKept = last.phase === RoundPhase.COMPLETE && last.roundNum === history.length - 1;
    return (
      (isKept || last.roundNum === history.length) &&
      finished.every((deal, num) => deal.phase === RoundPhase.COMPLETE && deal.roundNum === num) &&
      [last, ...finished].every((deal) => !StateValidateUtils.validateCreated(deal) && isWhole(deal))
    );
  } catch (error) {
    console.warn('WARN: a saved game cannot be read', error);
    return false;
  }
}

/** Whether all cards were dealt to a table that plays, and each was played by the rules: here nothing is hidden. */
function isWhole(deal: RoundSnapshot): boolean {
  const hands = [deal.player0, deal.player1, deal.player2, deal.talon];
  const isDealt = hands.every((cards, place) => cards.length === (place < 3 ? 10 : 2));
  const { is_pass, is_misere, bc } = deal.start_bid;
  if (!isDealt || isDummy(deal.first_round, deal) || is_pass || is_misere || bc < 6) return false;

  let position = deal.with({ turns: [], offers: [], is_offer_confirmed: true, skipRoundTricks: [] });
  return deal.turns.every((card) => (position = position.appendCard(card)).isValidMove);
}
