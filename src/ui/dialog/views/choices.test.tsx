// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { OffersView } from './OffersView';
import { RoundCompleteView } from './RoundCompleteView';

const calls: string[] = [];
const call = (name: string) => () => void calls.push(name);
const press = (role: string, name: string) => {
  // Buttons ignore a press that comes too soon after another one.
  vi.advanceTimersByTime(500);
  fireEvent.click(screen.getByRole(role, { name }));
};

beforeEach(() => {
  vi.useFakeTimers();
  vi.advanceTimersByTime(5000);
  calls.length = 0;
  LanguageTranslations.locale = 'en';
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

test.each([
  ['is the contract if nothing else is chosen', 7, [], 'offered 7'],
  ['is the last number pressed that can still be reached', 7, ['4', '9'], 'offered 4'],
  ['has to be chosen if the contract is out of reach', 9, [], undefined],
])('the number of tricks in an offer %s', (_, contract, presses, offered) => {
  render(
    <OffersView
      targetContract={contract}
      offers={[3, 4, 5, 6, 7, 8]}
      onConfirm={(total) => calls.push(`offered ${total}`)}
      onClose={call('closed')}
    />,
  );
  for (const total of presses) press('radio', total);
  press('button', 'OK');
  expect(calls).toEqual(offered ? [offered, 'closed'] : []);
});

test('after a deal, the log opens any number of times, but only one other button works', () => {
  const way = (label: string) => ({ label, icon: 'md-refresh', callback: call(label) }) as const;
  render(
    <RoundCompleteView
      topParam={way('Replay')}
      middleParam={way('Log')}
      bottomParam={way('New deal')}
      table={{ cardWidth: 65, cardHeight: 95, hasWideHands: false, handLift: 0 }}
      close={call('closed')}
    />,
  );
  for (const name of ['Log', 'Log', 'New deal', 'New deal', 'Replay']) press('button', name);
  expect(calls).toEqual(['Log', 'Log', 'New deal', 'closed']);
});
