import { expect, test } from 'vitest';
import { Bid } from '../../core/model/Bid';
import { UserAction } from '../../core/model/UserAction';
import { EstimateReason } from '../../core/service/trade/EstimateReason';
import { ValidateModel } from './ValidateModel';

/**
 * Creates a model whose questions are recorded and answered with yes. `estimate` is what a quick look at the
 * hand finds, and `hint` what the slower calculation finds.
 */
function sit(phase: number, estimate?: string, contractConfirm = true, hint = estimate) {
  const questions: string[] = [];
  const busy: boolean[] = [];
  const answer = (worth?: string) => async () => ({
    reason: EstimateReason.DEFAULT,
    ...(worth === 'give up' ? { isGiveUp: true } : { bid: Bid.create(worth, 0) }),
  });
  const table: { enabledFor: UserAction } = { enabledFor: UserAction.BID };
  const model = new ValidateModel({
    contractConfirm,
    phase,
    get enabledFor() {
      return table.enabledFor;
    },
    userPlayer: 0,
    // ♠ 7 8, ♣ A K Q J 10, ♦ 7, ♥ A K
    selfCards: [0, 1, 17, 16, 15, 14, 13, 20, 37, 36],
    remainTricks: 4,
    tricks: [3, 2, 1, 0],
    alert: ({ text, okButton, onClose }) => {
      questions.push(text);
      onClose();
      okButton.callback();
    },
    estimateBid: answer(estimate),
    estimateBidFinal: answer(estimate),
    provideBid: answer(hint),
    provideBidFinal: answer(hint),
    toggleThrobber: (isShown) => busy.push(isShown),
  });
  return { model, table, questions, busy };
}

test.each([
  [100, 'pass', '007', 1],
  [100, 'pass', '006', 0],
  [100, '007', '008', 0],
  [100, '007', '009', 1],
  [100, '007', 'misere', 1],
  [103, '107', '108', 0],
  [103, '107', '109', 1],
  [103, '107', '007', 1],
  [103, '107', '407', 1],
  [103, '407', '107', 0],
  [103, 'give up', '106', 1],
] as const)(
  'in phase %i, with a hand worth %s, the bid %s is questioned %i times',
  async (phase, worth, bid, count) => {
    const { model, questions } = sit(phase, worth);
    expect(await model.validateUserBid(Bid.create(bid, 0))).toBe(true);
    expect(questions).toHaveLength(count);
    await model.validateUserBid(Bid.create(bid, 0));
    expect(questions).toHaveLength(count);
  },
);

test.each([
  ['a bid that the hint doubts, too, is questioned', 100, 'pass', '007', 'pass', 1, [true, false]],
  ['a bid that the hint agrees with is not questioned', 100, 'pass', '007', '007', 0, [true, false]],
  ['a contract that the hint agrees with is not questioned', 103, 'give up', '106', '106', 0, [true, false]],
  ['a bid that fits the hand does not wait for the hint', 100, '007', '007', 'pass', 0, []],
  ['a misère is questioned without waiting for the hint', 100, 'misere', 'misere', 'misere', 1, []],
] as const)('%s', async (_, phase, worth, bid, hint, count, signs) => {
  const { model, questions, busy } = sit(phase, worth, true, hint);
  const presses = [1, 2].map(() => model.validateUserBid(Bid.create(bid, 0)));
  expect(await Promise.all(presses)).toEqual([true, false]);
  expect([questions.length, busy]).toEqual([count, signs]);
});

test.each([
  ['the user leaves the table', UserAction.NONE],
  ['another bid is asked for', { ...UserAction.BID }],
])('a bid is dropped without a question if, while it is being checked, %s', async (_, next) => {
  const { model, table, questions } = sit(100, 'pass');
  const bid = model.validateUserBid(Bid.create('007', 0));
  table.enabledFor = next;
  expect([await bid, questions]).toEqual([false, []]);
});

test.each([
  ['whist: no more tricks for me', 200, 3, 0, true],
  ['whist: all for me', 200, 7, 0, false],
  ['whist: all for another', 201, 6, 1, true],
  ['misère: none for another', 202, 2, 1, true],
  ['misère: none for me', 202, 3, 0, false],
  ['all-pass: all for me', 203, 7, 0, true],
  ['whist: some for me', 200, 5, 0, false],
])('whether an offer is questioned: %s', async (_, phase, total, target, isQuestioned) => {
  const { model, questions } = sit(phase, undefined, false);
  await model.validateUserOffer(total, target);
  expect(questions).toHaveLength(isQuestioned ? 1 : 0);
});
