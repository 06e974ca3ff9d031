import { expect, test } from 'vitest';
import { cards, playOf } from '../../../tests/support/deals';
import { Drop } from '../../core/model/Drop';
import { RoundState } from '../../core/model/RoundState';
import { UserAction } from '../../core/model/UserAction';
import { TakeBackModel } from './TakeBackModel';

test.each([
  ['his last card, also one of the talon', '♠A ♠8 ♠9 ♣A', 0, 3],
  ["the bots' cards after it", '♠A ♠8 ♠9', 0, 0],
  ['nothing before he has played', '♣K', 1, 1],
])('the user takes back %s', async (_, played, first_round, left) => {
  const deal = playOf('♠7AKQ ♣8 ♦AKQ ♥AK', '006', 0, played, { first_round, talon: cards('♣A ♥7') });
  const round = new RoundState(deal.with({ drop: Drop.create(cards('♣8 ♥7')) }).fields);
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
  expect(steps).toEqual(['table', 'hint']);
});
