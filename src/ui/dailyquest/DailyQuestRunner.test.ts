import { expect, test } from 'vitest';
import { misereOf, questOf } from '../../../tests/support/quests';
import { RoundPhase } from '../../core/model/RoundPhase';
import * as StateUtils from '../../core/utils/StateUtils';
import { DailyQuestRunner } from './DailyQuestRunner';

const begun = StateUtils.serialize(misereOf('♠9 ♠8 ♠Q'));

test.each([
  ['where it was left', begun, 3],
  ['from the start if the saved deal belongs to another quest', { ...begun, drop: [33, 34] }, 0],
  ['from the start if the saved deal is impossible', { ...begun, turns: [0, 0, 0] }, 0],
])('an attempt continues %s', (_, saved, played) => {
  const runner = new DailyQuestRunner();
  runner.newGame(questOf().task, saved);
  expect(runner.round.turns).toHaveLength(played);
  expect(runner.round.phase).toBe(RoundPhase.MISERE);
});

test('the user plays both defenders, or the misère from the South side', () => {
  const runner = new DailyQuestRunner();
  const controlled = () => [0, 1, 2].filter((seat) => !runner.game.calcIsBotInControl(seat));
  runner.newGame(questOf().task);
  expect(controlled()).toEqual([0, 2]);

  runner.replayQuest(questOf(), 'PLAYER');
  expect(controlled()).toEqual([0]);
  const { round } = runner;
  expect([round.player, round.first_round, round.current]).toEqual([0, 2, 2]);
  expect([round.player0, round.player2]).toEqual([misereOf().player1, misereOf().player0]);
  runner.replayQuest(questOf(), 'SOLUTION');
  expect(runner.isBotInControl).toBe(true);
});
