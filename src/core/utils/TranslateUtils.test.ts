import { expect, test } from 'vitest';
import { ContractSet } from '../service/refiner/ContractSet';
import * as TranslateUtils from './TranslateUtils';

test.each([
  [
    'a comment within a reason',
    () => TranslateUtils.toStringEstimateReason({ type: 'STRONG', why: { type: 'STRONG_HAND' } }),
    'Strong hand',
  ],
  [
    'what a bot has seen',
    () =>
      TranslateUtils.toStringEstimateReason({
        type: 'CHEAT',
        why: { type: 'CHEAT_COMMENT', comment: '7 tricks' },
      }),
    'Cheat\n7 tricks',
  ],
  [
    'one text for several rows',
    () => TranslateUtils.toStringReplyReason({ type: 'PASS_910_PREV_WHIST' }),
    'Pass, previous whisted',
  ],
  ['no description', () => TranslateUtils.toStringReplyReasonDescription(undefined), ''],
  ['open cards', () => TranslateUtils.toStringIsOpenReason('HAVE_HOLE'), 'Have potential hole'],
  [
    'a refiner that did nothing',
    () => TranslateUtils.toStringRefinerData({ type: 'NOT_APPLIED', why: 'one card' }),
    undefined,
  ],
])('%s', (_, read, expected) => {
  expect(read()).toBe(expected);
});

test('a verdict is that of the moment', () => {
  const set = new ContractSet({ move: 7 });
  const text = () => TranslateUtils.toStringRefinerData({ type: 'APPLIED', with: set });
  expect(text()).toBe(set.print());
  set.filter(310, 'too low');
  expect(text()).toBe(`Turned down\n${set.print()}`);
});
