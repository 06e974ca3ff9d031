/*
 * Runs `TakeBackModel` on deals with a few cards already played and checks how many cards stay.
 * The callbacks only record their names in `steps`, which shows the order in which the table, the
 * talon card and the hint are updated.
 */
import { expect, test } from 'vitest';
import { cards, playOf } from '../../../tests/support/deals';
import { Drop } from '../../core/model/Drop';
import { RoundState } from '../../core/model/RoundState';
import { UserAction } from '../../core/model/UserAction';
import { TakeBackModel } from './TakeBackModel';

// In the second row, two cards follow the user's, so `takeBackIndex` is 2 and three cards are
// popped.
test.each([
  ['their last card, even if it came from the talon', '006', '♠A ♠8 ♠9 ♣A', 0, 3, []],
  ["their card and the bots' cards after it", '006', '♠A ♠8 ♠9', 0, 0, []],
  ['nothing if they have played no card yet', '006', '♣K', 1, 1, []],
  ["a card of an all-pass deal, and the talon's card is shown again", 'pass', '♣8', 0, 0, ['talon']],
] as const)('the user takes back %s', async (_, contract, played, first_round, left, talon) => {
  const deal = playOf('♠7AKQ ♣8 ♦AKQ ♥AK', contract, 0, played, { first_round, talon: cards('♣A ♥7') });
  const drop = contract === 'pass' ? undefined : Drop.create(cards('♣8 ♥7'));
  const round = new RoundState(deal.with({ drop }).fields);
  const steps: string[] = [];
  const model = new TakeBackModel({
    round,
    userEnabledFor: UserAction.MOVE,
    isHintAllowed: true,
    sideToPlayer: () => 0,
    actualizeClient: async () => void steps.push('table'),
    animateCardIn: async () => void steps.push('talon'),
    markHint: () => steps.push('hint'),
  });
  expect(model.canTakeBack).toBe(left < round.turns.length);
  await model.takeBack();
  expect(round.turns).toHaveLength(left);
  // The table and the hint are updated even if no card was taken back.
  expect(steps).toEqual(['table', ...talon, 'hint']);
});
