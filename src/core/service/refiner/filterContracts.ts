/*
 * Runs up to two filters over the same sets, which carry the verdicts from one to the other in
 * their `status`. The first depends on the kind of deal and the player's role, the second on
 * whether the player leads or follows.
 */
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import type { ContractSet } from './ContractSet';
import * as RefinerFilterAllPass from './RefinerFilterAllPass';
import * as RefinerFilterDefaultPlayer from './RefinerFilterDefaultPlayer';
import * as RefinerFilterDefaultWhist from './RefinerFilterDefaultWhist';
import * as RefinerFilterMiserePlayer from './RefinerFilterMiserePlayer';
import * as RefinerFilterMisereWhist from './RefinerFilterMisereWhist';
import * as RefinerFilterTableCardsNone from './RefinerFilterTableCardsNone';
import * as RefinerFilterTableCardsNonePlayer from './RefinerFilterTableCardsNonePlayer';
import * as RefinerFilterTableCardsSet from './RefinerFilterTableCardsSet';

/**
 * Rejects cards that lead to worse numbers of tricks than others. Then applies the rules about the current
 * trick, unless exactly one card is left.
 */
export function filterContracts(round: RoundSnapshot, sets: readonly ContractSet[]): void {
  chooseRoleFilter(round).execute(round, sets);
  // Must be counted after the first filter has run. If that one rejected every card, the count is
  // 0 and the second filter still runs.
  if (sets.filter(({ status }) => status.type === 'GOOD').length !== 1) {
    chooseTableFilter(round)?.execute(round, sets);
  }
}

function chooseRoleFilter({ is_misere, is_allpass, current, player }: RoundSnapshot) {
  const isDeclarer = current === player;
  // Misère is checked first because its goals are reversed: here the declarer avoids tricks.
  if (is_misere) return isDeclarer ? RefinerFilterMiserePlayer : RefinerFilterMisereWhist;
  if (is_allpass) return RefinerFilterAllPass;
  return isDeclarer ? RefinerFilterDefaultPlayer : RefinerFilterDefaultWhist;
}

function chooseTableFilter({ current, player, table_cards }: RoundSnapshot) {
  const isLead = table_cards.length === 0;
  // A declarer who follows to a trick has no second filter, hence the optional call above.
  if (current === player) return isLead ? RefinerFilterTableCardsNonePlayer : undefined;
  return isLead ? RefinerFilterTableCardsNone : RefinerFilterTableCardsSet;
}
