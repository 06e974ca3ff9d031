import { Card } from '../../../core/model/Card';
import type { RoundState } from '../../../core/model/RoundState';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import type { MoveHint } from '../../../modules/round/provider/MoveHint';
import { tricksLabel } from '../tricksLabel';

/**
 * A card that the misère player could play. `contracts` lists how many more tricks they would take after it,
 * with one number for each layout that was tried.
 */
interface Candidate {
  readonly card: Card;
  readonly contracts: readonly number[];
}

/**
 * Explains why the misère player takes a trick that they could leave to others, or says that they will take
 * all remaining tricks. Otherwise the text is empty.
 */
export function explainMove(round: RoundState, { suggested, refine = [] }: MoveHint): string {
  const { player, table_cards, remainTricks } = round;
  const candidates = refine.flatMap(({ card, refinerData }): Candidate[] =>
    refinerData.type === 'APPLIED' ? [{ card, contracts: refinerData.with.contracts }] : [],
  );
  const contracts = candidates.flatMap((candidate) => candidate.contracts);
  const ducks = candidates.filter(({ card }) => isBelow(card, table_cards));
  const own = candidates.filter(({ card }) => card === suggested.card);
  const isTaking = own.length > 0 && !ducks.includes(own[0]);
  if (ducks.length > 0 && isTaking && Math.min(...contracts) !== Math.max(...contracts)) {
    const taken = round.tricks[player!];
    return TextUtils.interpolate(LanguageTranslations.DQ_REPLAY_TURN_EXPLAIN_TEXT, {
      dropCards: ducks.map(({ card }) => Card.toString(card)).join(', '),
      maxContract: rangeText(ducks, taken),
      takeCard: Card.toString(suggested.card),
      minContract: rangeText(own, taken),
    });
  }
  const isAllTaken = table_cards.length === 0 && Math.min(...contracts) === remainTricks;
  return isAllTaken ? LanguageTranslations.DQ_REPLAY_TURN_EXPLAIN_TAKE_ALL_TEXT : '';
}

/** Whether a card can't take the trick on the table. There are no trumps in a misère. */
function isBelow(card: Card, tableCards: readonly Card[]): boolean {
  const [led] = tableCards;
  if (led === undefined) return false;
  return (
    Card.suit(card) !== Card.suit(led) ||
    Card.ofSuit(tableCards, Card.suit(led)).some((other) => other > card)
  );
}

function rangeText(candidates: readonly Candidate[], taken: number): string {
  const counts = candidates.flatMap(({ contracts }) => contracts);
  const low = Math.min(...counts) + taken;
  const high = Math.max(...counts) + taken;
  return low === high ? tricksLabel(high) : `${low} - ${tricksLabel(high)}`;
}
