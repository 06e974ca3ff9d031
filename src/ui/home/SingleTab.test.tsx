// @vitest-environment happy-dom
import { cleanup, render, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { DailyQuestStatus } from '../dailyquest/DailyQuestStatus';
import { SingleTab, type SingleTabInput } from './SingleTab';

LanguageTranslations.locale = 'en';
afterEach(cleanup);

const quest = (dailyQuestStatus: DailyQuestStatus) => ({ dailyQuestTab: <i />, dailyQuestStatus });
const menu: SingleTabInput = {
  onPlayPractice() {},
  navSettings() {},
  onDailyQuest() {},
  navAbout() {},
  showKnowledge() {},
  navStats: undefined,
  quest: quest({ type: 'Loading' }),
  reward: { rewardIcon: <i />, openWheel() {} },
  energyView: undefined,
  isDev: false,
};

test('the menu offers statistics once there are any', () => {
  const { rerender } = render(<SingleTab menu={menu} />);
  expect(screen.queryByText(LanguageTranslations.BUTTON_STATS)).toBeNull();
  rerender(<SingleTab menu={{ ...menu, navStats() {} }} />);
  expect(screen.queryByText(LanguageTranslations.BUTTON_STATS)).not.toBeNull();
});

test.each<[DailyQuestStatus, string]>([
  [{ type: 'Loading' }, ''],
  [{ type: 'HaveCurrent', time: 65 }, 'CONTINUE 1:05'],
  [{ type: 'NextNotAvailable', time: 3661 }, 'NEXT IN 1:01:01'],
])('the button of the quest shows its state: %j', (status, caption) => {
  render(<SingleTab menu={{ ...menu, quest: quest(status) }} />);
  const badge = screen.getByRole('button', { name: new RegExp(LanguageTranslations.BUTTON_DAILY_QUEST) });
  expect(badge.textContent).toMatch(new RegExp(`${LanguageTranslations.BUTTON_DAILY_QUEST}${caption}$`));
});
