/*
 * Checks whose hands the bots play while a contract is defended. `control` builds a game around
 * one deal and asks it about each seat. This happens while the case table is being built, so a
 * failure inside `control` stops the whole file from loading instead of failing one case.
 */
import { expect, test } from 'vitest';
import { replyOf } from '../../../tests/support/deals';
import type { BidReplyValue } from '../../core/model/BidReply';
import { RoundState } from '../../core/model/RoundState';
import type { BySide } from './BySide';
import { GameState } from './GameState';
import { Side } from './Side';

/** Returns whether a bot plays the cards of South, West and East. West is the declarer. */
function control(
  contract: string,
  replies: { readonly own: BidReplyValue; readonly other: BidReplyValue },
  byUser: readonly Side[] = [],
  isBot: BySide<boolean> = { West: true, North: true, East: true },
): boolean[] {
  const { fields } = replyOf('♠AKQJ109 ♣AKQJ', contract, 1, replies, { is_phase_open: true });
  const round = new RoundState(fields);
  // The default `isBot` has no entry for South, and a side without an entry counts as the user.
  const game = new GameState({
    id: '1',
    convention: round.convention,
    round,
    table: { isBot, misereDefenderControlByUser: byUser },
  });
  expect(game.calcIsBotInControl(3)).toBe(true);
  return [0, 1, 2].map((player) => game.calcIsBotInControl(player));
}

const both = { own: 'whist', other: 'whist' } as const;

// Against a misère, seat 0 is true unless `byUser` contains South, although no bot sits there. In
// an open whist, a seat that passed takes its partner's answer: seat 2 follows the user in seat 0
// and becomes false.
test.each([
  ['bots play both hands against a misère', control('misere', both), [true, true, true]],
  ['the user plays both hands against a misère', control('misere', both, Side.ALL), [false, true, false]],
  [
    'the user and a bot each play their own hand against a misère',
    control('misere', both, ['South']),
    [false, true, true],
  ],
  [
    'a user who whists also plays the hand of the bot that passed',
    control('006', { own: 'whist', other: 'pass' }),
    [false, true, false],
  ],
  [
    'a bot that whists also plays the hand of a user who passed',
    control('006', { own: 'pass', other: 'whist' }),
    [true, true, true],
  ],
])('%s', (_, isBot, expected) => {
  expect(isBot).toEqual(expected);
});
