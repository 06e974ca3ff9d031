/*
 * Feeds made-up advice to a `HintModel` and checks the hint that it passes on, the busy indicator
 * and the count of hints. `ask` builds the model around one fixed position, awaits `show` and
 * waits until the busy indicator is gone. The last test builds its own model, because it has to
 * replace the deal while the advice is being sought.
 */
import { expect, test, vi } from 'vitest';
import { dealOf } from '../../../tests/support/deals';
import { Bid } from '../../core/model/Bid';
import type { Card } from '../../core/model/Card';
import { Drop } from '../../core/model/Drop';
import type { ProbeRule } from '../../core/model/ProbeRule';
import { RoundResult } from '../../core/model/RoundResult';
import { RoundState } from '../../core/model/RoundState';
import { UserAction } from '../../core/model/UserAction';
import { ContractSet } from '../../core/service/refiner/ContractSet';
import { EstimateReason } from '../../core/service/trade/EstimateReason';
import { LanguageTranslations } from '../locale/LanguageTranslations';
import type { HintData } from './HintData';
import { HintModel } from './HintModel';
import type { IHintProvider } from './provider/IHintProvider';

/**
 * The model doesn't compare advice with the hand, so tests may suggest ♠10, which isn't named
 * here.
 */
const position = dealOf('♠AKQ7 ♣AK ♦78 ♥78');

/** Asks for a hint. Both bots, the fair one and the one that sees all cards, give the same `advice`. */
async function ask(enabledFor: UserAction, advice: Partial<IHintProvider>, init = {}) {
  const shown: HintData[] = [];
  const busy: boolean[] = [];
  const markHint = vi.fn();
  // `advice` needs only the method that the question calls. Calling one that is absent fails
  // inside `computeHint` and ends as an invalid hint, not as an exception.
  const hints = new HintModel({
    round: new RoundState({ ...position.fields, ...init }),
    userPlayer: 0,
    hintProvider: advice as IHintProvider,
    cheatProvider: advice as IHintProvider,
    enabledFor,
    showHint: (hint) => void shown.push(hint),
    markHint,
    toggleThrobber: (isShown) => void busy.push(isShown),
  });
  await hints.show();
  // `show` only schedules the end of the busy indicator and resolves before it, hence the polling.
  // For a quick question, `busy` ends up as `[false]`, without a `true` before it.
  await expect.poll(() => busy.at(-1)).toBe(false);
  return { hint: shown[0], busy, marks: markHint.mock.calls.length };
}

const found = (card: Card, comment: ProbeRule, contract: number) =>
  new RoundResult({
    state: position,
    card,
    contract,
    origin: { type: 'PROBE', reason: 1, comment, isExplicit: false },
  });

test('the hint for a card lists the candidates, and the one that knows all hands shows them', async () => {
  // Card 3 is ♠10. The undefined entry of `probe` must be skipped. The other lists are absent, so
  // `details` has a single group. The 0 of `LOWEST_TRUMP` must not appear, but the 2.3 of
  // `FORECAST` must.
  const provideMove = async () => ({
    suggested: { card: 3, owner: 0 },
    comment: 'c',
    probe: [undefined, found(3, 'LOWEST_TRUMP', 0), found(3, 'FORECAST', 2.3)],
  });
  const { hint, busy, marks } = await ask(UserAction.MOVE, { provideMove });
  expect(hint.hint).toEqual({ value: '♠10', comment: 'c' });
  expect(hint.cheat_hint?.comment).toContain('♠7,Q,K,A');
  expect(hint.details).toMatchObject([
    {
      items: [
        { value: '♠10', comment: 'The lowest trump' },
        { value: '♠10', comment: 'Tricks on average: 2.3' },
      ],
    },
  ]);
  expect([busy, marks]).toEqual([[true, false], 1]);
});

test('the suggested card is not called turned down, even if the refiner has turned down all cards', async () => {
  // Both cards, ♠10 and ♠J, go through the same filter. Only ♠J may be called turned down, because
  // ♠10 is the card that the bot plays all the same.
  const refine = [3, 4].map((card) => {
    const result = found(card, 'LOWEST_TRUMP', 2);
    const set = new ContractSet({ move: card });
    set.addResult(result);
    set.filter(33, 'the misère is lost');
    result.setRefinerData({ type: 'APPLIED', with: set });
    return result;
  });
  const { hint } = await ask(UserAction.MOVE, {
    provideMove: async () => ({ suggested: { card: 3, owner: 0 }, refine }),
  });
  const tricks = '[2] - 2/2 - 2/2';
  expect(hint.details?.[0].items).toEqual([
    { value: '♠10', comment: tricks },
    { value: '♠J', comment: `Turned down\n${tricks}` },
  ]);
});

test.each([
  ['a hand worth more than the lowest bid', '207', EstimateReason.DEFAULT, '♣ 6: The hand is worth ♦ 7\n'],
  ['a hand worth exactly the lowest bid', '106', EstimateReason.DEFAULT, '♣ 6: Default calculation'],
  [
    'a hand that bids only to prevent an all-pass deal',
    '306',
    EstimateReason.COSTLY_PASS,
    '♣ 6: Against all-pass',
  ],
  ['a pass', 'pass', EstimateReason.OUTBID, 'Pass: Outbid'],
  ['a misère', 'misere', EstimateReason.MISERE, 'Misere!: Misère'],
])('the hint raises the bidding by the smallest step: %s', async (_, worth, reason, expected) => {
  const provideBid = async () => ({ bid: Bid.create(worth, 0), reason });
  // Seat 1 has bid ♠ 6, so the smallest raise for seat 0 is ♣ 6. A hand worth ♦ 7 gets an extra
  // line that says so, one worth ♣ 6 doesn't. A pass and a misère are shown as they are.
  const trade = [Bid.UNSET, Bid.create('006', 1), Bid.create('pass', 2)] as const;
  const { hint } = await ask(UserAction.BID, { provideBid }, { trade, first_round: 1 });
  expect(`${hint.hint.value}: ${hint.hint.comment}`).toContain(expected);
});

test('the hint for a drop shows the contract and the other drops, unless it is to give up', async () => {
  const reason = EstimateReason.DEFAULT;
  const drop = [new Drop({ cards: [20, 21], weight: 0.12345 }), new Drop({ cards: [30, 31], weight: 1 })];
  const bidEstimation = { bid: Bid.create('006', 0), reason };
  // The filter keeps only the first drop. That makes ♦7,8 the advice and gives the two lists 2 and
  // 1 items.
  const provideDrop = async () => ({ bidEstimation, drop, dropFiltered: drop.slice(0, 1) });
  const { hint, busy } = await ask(UserAction.DROP, { provideDrop });
  expect(busy).toEqual([true, false]);
  expect(hint.hint.value).toBe('♦7,8 ');
  expect(hint.details?.map(({ items }) => items.length)).toEqual([2, 1]);
  expect(hint.details?.[0].items[0].comment).toContain('0.123');

  // Without any drops, the model has to return before it builds the lists.
  const giveUp = await ask(UserAction.DROP, {
    provideDrop: async () => ({ bidEstimation: { isGiveUp: true, reason } }),
  });
  expect(giveUp.hint).toMatchObject({ hint: { value: LanguageTranslations.HINT_GIVE_UP } });
  expect(giveUp.hint.details).toBeUndefined();
});

// The three cases take different ways to an invalid hint: the default branch, the check of the
// phase, and the rejected search.
test.each([
  ['a confirmation', UserAction.CONFIRM, {}],
  ['the contract after the drop', UserAction.BID_FINAL, { drop: Drop.create([20, 21]) }],
  ['a search that fails', UserAction.MOVE, {}],
] as const)('there is no hint for %s, and none is counted', async (_, action, init) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const trade = [Bid.create('006', 0), Bid.create('pass', 1), Bid.create('pass', 2)] as const;
  // Only the case with `MOVE` calls this.
  const provideMove = () => Promise.reject(new Error('no result returned'));
  const { hint, marks } = await ask(action, { provideMove }, { trade, is_phase_talon_show: true, ...init });
  expect(hint.isInvalid).toBe(true);
  expect(hint.hint.comment).not.toBe('');
  expect(marks).toBe(0);
});

test('a hint is not shown if another deal is on the table by then', async () => {
  const table = { round: new RoundState(position.fields) };
  const showHint = vi.fn();
  const markHint = vi.fn();
  const provideBidReply = async () => {
    // The new round has the same fields as the old one, because the model compares the objects and
    // not their contents.
    table.round = new RoundState(position.fields);
    // Failing after the change shows that the message about a failed search is held back as well.
    throw new Error('too late');
  };
  const advice = { provideBidReply } as unknown as IHintProvider;
  const hints = new HintModel({
    // A getter lets the model see the new round when it reads its input again after the search. A
    // plain property would keep the old one.
    get round() {
      return table.round;
    },
    userPlayer: 0,
    hintProvider: advice,
    cheatProvider: advice,
    enabledFor: UserAction.BID_REPLY,
    showHint,
    markHint,
    toggleThrobber: () => {},
  });
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  await hints.show();
  expect([showHint.mock.calls, markHint.mock.calls]).toEqual([[], []]);
  warn.mockRestore();
});
