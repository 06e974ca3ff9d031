// @vitest-environment happy-dom
import { cleanup, render, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { DailyQuestStatus } from '../dailyquest/DailyQuestStatus';
import { SingleTab, type SingleTabInput } from './SingleTab';

LanguageTranslations.locale = 'en';
afterEach(cleanup);

const game = { onPlayPractice() {}, navSettings() {}, onDailyQuest() {}, navAbout() {} };

test.each<[string, Partial<SingleTabInput>, number]>([
  ['the game alone', {}, 3],
  ['what else there is', { showKnowledge() {}, navStats() {} }, 5],
])('the menu offers %s', (_, features, count) => {
  render(<SingleTab menu={{ ...game, ...features }} />);
  expect(screen.getAllByRole('button')).toHaveLength(count);
});

test.each<[DailyQuestStatus, string]>([
  [{ type: 'Loading' }, ''],
  [{ type: 'HaveCurrent', time: 65 }, 'CONTINUE 1:05'],
  [{ type: 'NextNotAvailable', time: 3661 }, 'NEXT IN 1:01:01'],
])('the quest of the day says how it stands', (status, caption) => {
  const quest = { dailyQuestTab: <i />, dailyQuestStatus: status };
  render(<SingleTab menu={{ ...game, quest }} />);
  const badge = screen.getByRole('button', { name: new RegExp(LanguageTranslations.BUTTON_DAILY_QUEST) });
  expect(badge.textContent).toMatch(new RegExp(`${LanguageTranslations.BUTTON_DAILY_QUEST}${caption}$`));
});
