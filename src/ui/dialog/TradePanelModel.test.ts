/*
 * Checks which contracts and suits the bidding panel offers for a given lowest bid and own last
 * bid, when the choice can be confirmed, and how bids map to places on the wheel. Seat 0 is both
 * the user and the seat to act.
 */
import { beforeEach, expect, test } from 'vitest';
import { Bid } from '../../core/model/Bid';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { TradePanelModel } from './TradePanelModel';

beforeEach(() => {
  LanguageTranslations.locale = 'en';
});

const createModel = (next: string, own = '') =>
  new TradePanelModel({
    nextBid: Bid.create(next),
    currentPlayerBid: Bid.create(own, 0),
    current: 0,
    userPlayer: 0,
    isHapticsEnabled: false,
  });

// The suit comes first in a bid, so "308" is eight in suit 3. Misère stays open up to "408", eight
// without trump, closes at "009", and is also closed after an own bid such as "006".
test.each([
  ['006', '', [0, 6, 7, 8, 9, 10]],
  ['308', '', [0, 8, 9, 10]],
  ['207', '006', [7, 8, 9, 10]],
  ['408', '', [0, 8, 9, 10]],
  ['009', '', [9, 10]],
  ['pass', '', []],
])('offers the contracts that the rules allow: lowest bid %s, own last bid "%s"', (next, own, contracts) => {
  expect(createModel(next, own).enabledContracts).toEqual(contracts);
});

test.each([
  // The columns: lowest possible bid, own last bid, chosen contract (0 is misère) and suit, possible suits,
  // whether the choice can be confirmed.
  ['207', '', [7, 2], [2, 3, 4], true],
  ['207', '', [7, 1], [2, 3, 4], false],
  ['207', '', [8, 0], [0, 1, 2, 3, 4], true],
  ['207', '', [6, 4], [], false],
  ['207', '', [0, 2], [], true],
  ['207', '006', [0, 2], [], false],
  ['009', '', [0, 2], [], false],
  ['009', 'misere', [0, 2], [], true],
  ['pass', '', [10, 4], [0, 1, 2, 3, 4], false],
] as const)(
  'knows whether a bid can be made: lowest bid %s, own last bid "%s", choice %j',
  (next, own, [contract, suit], suits, isEnabled) => {
    // A misère that the player has already bid can be confirmed again at "009", although a new one
    // is no longer possible there.
    const model = createModel(next, own);
    model.onBidChange(model.toBid(contract, suit));
    expect(model.enabledSuits).toEqual(suits);
    expect(model.isCurrentBidEnabled).toBe(isEnabled);
  },
);

test('has a place on the wheel for each contract with each suit', () => {
  const model = createModel('006');
  expect(model.snapPoints).toHaveLength(30);
  // The last place is contract 5 and suit 4 counted from 0: -66 * 5 = -330 and -66 * 4 = -264.
  expect(model.snapPoints.at(-1)).toEqual({ x: -330, y: -264, id: '10_4' });
  expect(model.snapPoints.map((_, index) => model.bidToIndex(model.indexToBid(index)))).toEqual([
    ...Array(30).keys(),
  ]);
  expect(model.bidToPoint(Bid.createPass(0)).id).toBe('0_0');

  model.onBidChange(model.indexToBid(2));
  expect([model.labelSimpleGo, model.labelContractGo, model.selectedBid.serialize()]).toEqual([
    'Misere!',
    'Misere!',
    'misere',
  ]);
  // Each contract has five suits in a row, so index 13 = 2 * 5 + 3 is seven in hearts.
  model.onBidChange(model.indexToBid(13));
  expect([model.labelSimpleGo, model.labelContractGo]).toEqual(['OK', '♥ 7']);
});
