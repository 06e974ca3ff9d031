import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { Card } from '../../model/Card';
import { Drop } from '../../model/Drop';
import { Player } from '../../model/Player';
import type { RoundResult } from '../../model/RoundResult';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import * as PlayerUtils from '../../utils/PlayerUtils';
import * as StateOfferUtils from '../../utils/StateOfferUtils';
import * as StatePlayerUtils from '../../utils/StatePlayerUtils';
import type { SolveTask } from '../../utils/StateResultUtils';
import * as StateUtils from '../../utils/StateUtils';
import { DropService } from '../DropService';
import type { EvaluationOptions } from './EvaluationOptions';
import { solveLayouts } from './solveLayouts';

/**
 * Solves a position in which the defenders' cards are open. Only the declarer's drop may still be unknown. In
 * that case there is a result for each likely drop.
 */
export async function calc(round: RoundSnapshot, options?: EvaluationOptions): Promise<RoundResult[]> {
  return solveLayouts(listLayouts(round), options);
}

function listLayouts(round: RoundSnapshot): SolveTask[] {
  const { current, player } = round;
  const hand = StatePlayerUtils.getHandCards(round, current);
  const knowsAll = (comment: string): SolveTask[] => [{ round, comment: { weight: 1, hand, comment } }];

  if (current === player) return knowsAll(LanguageTranslations.HINT_COMMENT_OPEN_PLAYER_KNOWS_ALL);
  if (player === undefined) throw new Error('player out of bounds');
  if (StateOfferUtils.isPlayerMadeOffer(round, player)) {
    return knowsAll(LanguageTranslations.HINT_COMMENT_OPEN_WHIST_KNOWS_ALL);
  }
  return listDrops(round, player);
}

/** Returns the deal as a defender sees it, once for each drop that the declarer may have made. */
function listDrops(round: RoundSnapshot, declarer: Player): SolveTask[] {
  const deal = calcDeclarerDeal(round, declarer);
  const twelve = [...deal, ...round.talon];
  const known = StateUtils.evaluate(round, StateUtils.changeDeal(declarer, deal));
  const { trump, is_misere, table_cards, turn_history } = known;

  const gone = listGoneCards(round, declarer, twelve);
  if (gone.length === 2) {
    const drop = Drop.create(gone);
    const comment = {
      weight: 1,
      drop,
      hand: deal,
      comment: LanguageTranslations.HINT_COMMENT_ALL_CARDS_DEDUCED,
    };
    return [{ round: StateUtils.evaluate(known, { drop }), comment }];
  }

  const service = new DropService(trump, table_cards, turn_history.length === 0);
  const all = service.calc_drop(twelve, is_misere, gone.length === 1 ? gone[0] : undefined);
  const listPossible = (drops: readonly Drop[]) =>
    drops
      .map((drop) => ({
        round: StateUtils.evaluate(known, { drop }),
        comment: { weight: calcWeight(drop, drops, is_misere), drop, hand: deal },
      }))
      .filter((task) => task.round.isValidFinal);
  const likely = listPossible(service.filter_drop(all, is_misere, twelve, false));
  return likely.length > 0 ? likely : listPossible(all);
}

/** Works out the declarer's ten cards: all that are neither in the defenders' hands nor in the talon. */
function calcDeclarerDeal(round: RoundSnapshot, declarer: Player): Card[] {
  const seen = new Set([
    ...StatePlayerUtils.getDeal(round, Player.after(declarer)),
    ...StatePlayerUtils.getDeal(round, Player.after(declarer, 2)),
    ...round.talon,
  ]);
  return Card.CARDS.filter((card) => !seen.has(card));
}

/** Lists the cards that must be in the drop: the declarer hasn't played them, but can't hold them either. */
function listGoneCards(round: RoundSnapshot, declarer: Player, twelve: readonly Card[]): Card[] {
  const played = PlayerUtils.getMovedCards(declarer, round, true);
  const hand = StatePlayerUtils.getHand(round, declarer);
  return twelve.filter((card) => !played.includes(card) && hand.isCardOut(card));
}

/**
 * The number that the hint shows for a drop, depending on its weight. It is 1 for the first drop of the list
 * and 0 for the last or, in a misère, the other way round.
 */
export function calcWeight(drop: Drop, drops: readonly Drop[], misere: boolean): number {
  const first = drops[0].weight;
  const last = drops.at(-1)!.weight;
  if (first === last) return 1;
  const share = (drop.weight - first) / (last - first);
  return misere ? share : 1 - share;
}
