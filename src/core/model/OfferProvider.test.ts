/*
 * Checks which offers a user sees in each phase of a deal. Every row changes a common round and
 * input, and the resulting titles are compared together with their trick numbers, in order.
 */
import { expect, test } from 'vitest';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { Bid } from './Bid';
import { OfferProvider, type OfferProviderInput } from './OfferProvider';
import type { Round } from './Round';
import { UserAction } from './UserAction';

/** Seat 0 has a contract of seven and four tricks so far. Three tricks are left. */
const round = {
  phase: 200,
  player: 0,
  current: 0,
  tricks: [4, 2, 1, 0],
  remainTricks: 3,
  current_bid: Bid.create('007', 0),
} as Partial<Round> as Round;

const input: OfferProviderInput = {
  round,
  userPlayer: 0,
  isGiveUpEnabled: true,
  isSkipRoundEnabled: true,
  userEnabledFor: UserAction.MOVE,
};

// The highest number on offer is the tricks taken plus those left: 4 + 3 = 7 for the declarer.
// With two left it is 6, so the offer to make the contract of seven disappears. In all-pass play
// the user's own tricks count: seat 1 has 2 + 3 = 5.
test.each<[string, Partial<Round>, Partial<OfferProviderInput>, string[]]>([
  ['the declarer', {}, {}, ['I take all 7', 'I take 7 7', 'I would take  4,5,6,7', 'Compute deal']],
  [
    'the contract can no longer be made',
    { remainTricks: 2 },
    { isSkipRoundEnabled: false },
    ['I take all 6', 'I would take  4,5,6'],
  ],
  [
    'the contract has been exceeded',
    { tricks: [8], remainTricks: 1 },
    {},
    ['I take all 9', 'I would take  8,9', 'Compute deal'],
  ],
  [
    'a defender of a misère',
    { phase: 202, tricks: [0], remainTricks: 1 },
    { userPlayer: 2 },
    ['You take none 0', 'Offer you to take  0,1', 'Compute deal'],
  ],
  ['all-pass', { phase: 203, player: undefined }, { userPlayer: 1 }, ['I take all 5', 'Compute deal']],
  ['after taking the talon', { phase: 102 }, { userEnabledFor: UserAction.DROP }, ['Give up']],
  ['the bidding', { phase: 100 }, { userEnabledFor: UserAction.BID }, ['Compute deal']],
  ['the user sits out the deal', {}, { userPlayer: 3 }, ['Compute deal']],
  ['another offer in progress', { activeOffer: {} as Round['activeOffer'] }, {}, []],
])('%s', (_, deal, changes, expected) => {
  // Titles are looked up when they are read, so the language has to be set before the texts are
  // built.
  LanguageTranslations.locale = 'en';
  const { offers } = new OfferProvider({ ...input, ...changes, round: { ...round, ...deal } });
  // `??` keeps a contract of 0 visible. Entries without a number end in a space, which is trimmed.
  const texts = offers.map(({ title, contract, contracts }) =>
    `${title} ${contracts ?? contract ?? ''}`.trimEnd(),
  );
  expect(texts).toEqual(expected);
});
