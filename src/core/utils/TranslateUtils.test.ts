/*
 * Compares the texts for a bot's choices with literal English strings, so these cases depend on
 * the language in use.
 */
import { expect, test } from 'vitest';
import { ContractSet } from '../service/refiner/ContractSet';
import * as TranslateUtils from './TranslateUtils';

// Each row holds a function, so the text is looked up inside its own test and a lookup that throws
// fails just that case.
test.each([
  [
    'a reason with a comment',
    () => TranslateUtils.toStringEstimateReason({ type: 'STRONG', why: { type: 'STRONG_HAND' } }),
    'Strong hand',
  ],
  [
    'what a cheating bot has seen',
    () =>
      TranslateUtils.toStringEstimateReason({
        type: 'CHEAT',
        why: { type: 'CHEAT_COMMENT', comment: '7 tricks' },
      }),
    'Cheat\n7 tricks',
  ],
  [
    'a text that several reasons share',
    () => TranslateUtils.toStringReplyReason({ type: 'PASS_910_PREV_WHIST' }),
    'Pass, previous whisted',
  ],
  ['no description', () => TranslateUtils.toStringReplyReasonDescription(undefined), ''],
  ['open cards', () => TranslateUtils.toStringIsOpenReason('HAVE_HOLE'), 'Have potential hole'],
  [
    'a card that was not compared',
    () => TranslateUtils.toStringRefinerData({ type: 'NOT_APPLIED', why: 'one card' }),
    undefined,
  ],
])('%s', (_, read, expected) => {
  expect(read()).toBe(expected);
});

test('the text follows a change of the verdict', () => {
  const set = new ContractSet({ move: 7 });
  const text = () => TranslateUtils.toStringRefinerData({ type: 'APPLIED', with: set });
  expect(text()).toBe(set.print());
  // The filter changes the same set that `text` wraps on each call. The expected value calls
  // `print()` again, so only the added heading is fixed, not the wording of the verdict.
  set.filter(310, 'too low');
  expect(text()).toBe(`Turned down\n${set.print()}`);
});
