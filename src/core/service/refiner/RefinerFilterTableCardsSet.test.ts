import { expect, test } from 'vitest';
import { cards, playOf } from '../../../../tests/support/deals';
import { Convention } from '../../model/Convention';
import type { RoundInit } from '../../model/RoundFields';
import { RoundResult } from '../../model/RoundResult';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { ContractSet } from './ContractSet';
import * as RefinerFilterMiserePlayer from './RefinerFilterMiserePlayer';
import * as RefinerFilterTableCardsNone from './RefinerFilterTableCardsNone';
import * as RefinerFilterTableCardsNonePlayer from './RefinerFilterTableCardsNonePlayer';
import * as RefinerFilterTableCardsSet from './RefinerFilterTableCardsSet';

function chooseFilter(round: RoundSnapshot) {
  if (round.is_misere) return RefinerFilterMiserePlayer;
  if (round.table_cards.length > 0) return RefinerFilterTableCardsSet;
  return round.current === round.player ? RefinerFilterTableCardsNonePlayer : RefinerFilterTableCardsNone;
}

/**
 * Returns the verdict on each candidate. All candidates lead to the same number of tricks, so that only the
 * other rules matter.
 */
function filter(round: RoundSnapshot, candidates: string): string {
  const sets = cards(candidates).map((card) => {
    const set = new ContractSet({ move: card, player: round.player });
    const origin = { type: 'EVALUATION', comment: {} } as const;
    set.addResult(new RoundResult({ state: round, card, contract: 0, origin }));
    return set;
  });
  chooseFilter(round).execute(round, sets);
  return sets.map(({ status }) => (status.type === 'GOOD' ? 'good' : status.reason)).join(' ');
}

const { createDefault } = Convention;
const LEADS_1 = { first_round: 1 };
const LEADS_2 = { first_round: 2 };
const OPEN = { first_round: 1, is_phase_open: true };
const NO_TALON = { first_round: 1, convention: createDefault('Rostov') };
const TALON = { first_round: 2, talon: cards('♥7Q') };

/** Seat 0 is to play. Diamonds are trumps unless it is a misère or an all-pass deal. */
test.each<[string, string, 0 | 1 | 2, string, string, string, Partial<RoundInit>]>([
  // Keeps the lowest card that loses the trick and the lowest one that takes it.
  ['206', '♠78KA ♣78 ♦7 ♥789', 2, '♠10', '♠78KA', 'good 310 good 320', LEADS_2],
  // Plays low if the partner is winning the trick, and otherwise takes it.
  ['206', '♠7Q ♣789 ♦7 ♥789J', 1, '♠9 ♠K', '♠7Q', 'good 331', OPEN],
  ['206', '♠7Q ♣789 ♦7 ♥789J', 1, '♠9 ♠8', '♠7Q', '330 good', OPEN],
  // Avoids discarding from the shortest suit, from a suit that the declarer may still have, and an ace.
  ['206', '♣78 ♥AKQJ10987', 2, '♠9', '♣78 ♥7', '350 350 good', LEADS_2],
  ['206', '♣789KA ♥789KA', 2, '♥Q ♦7 ♥7 ♠A', '♣78 ♥8', '360 360 good', LEADS_1],
  ['206', '♣789KA ♥789KA', 1, '♠9 ♠8', '♣7A ♥7', 'good 380 good', OPEN],
  // Avoids leading a low trump, or an ace without the king if the declarer plays next.
  ['206', '♠8 ♣789 ♦789 ♥89A', 1, '', '♠8 ♥A', 'good 600', {}],
  ['206', '♠8 ♣789 ♦789 ♥8KA', 1, '', '♠8 ♥A', 'good good', {}],
  ['206', '♠8 ♣789 ♦9KA ♥89A', 2, '', '♠8 ♦9KA', 'good 610 good good', {}],
  ['206', '♠A ♣AKQ ♦9KA ♥89A', 0, '', '♠A ♦9KA', 'good 710 good good', {}],
  ['misere', '♠789 ♣789 ♦78 ♥810', 0, '♥9', '♥810', 'good 34', LEADS_2],
  // Gets rid of the highest card of a suit, unless a card of the suit beats one on the table.
  ['pass', '♠789 ♣789 ♦78 ♥89', 1, '♥10 ♥Q', '♥89', '390 good', NO_TALON],
  ['pass', '♠789 ♣789 ♦78 ♥9J', 1, '♥10 ♥Q', '♥9J', 'good good', NO_TALON],
  ['pass', '♠789J ♣789J ♦78', 1, '♥10 ♥Q', '♠7J ♣8', '390 good good', NO_TALON],
  // The talon card is a heart, so no spade can take the trick.
  ['pass', '♠789J ♣789J ♦78', 1, '♠10', '♠7J', '390 good', TALON],
  // Doesn't lead clubs, because nobody else has any.
  ['pass', '♣AKQJ10987 ♥78', 1, '', '♣8 ♥7', '700 good', { convention: createDefault('Rostov') }],
])(
  '%s, %s, declarer %i, after "%s": %s - %s',
  (contract, hand, declarer, played, candidates, verdicts, init) => {
    expect(filter(playOf(hand, contract, declarer, played, init), candidates)).toBe(verdicts);
  },
);
