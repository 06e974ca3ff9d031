// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { HeaderGroup } from './HeaderGroup';
import { InlinePicker } from './InlinePicker';
import { ScoreLabel } from './ScoreLabel';
import { UIButton } from './UIButton';

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

beforeEach(() => {
  vi.useFakeTimers();
  // Wait until presses of earlier tests no longer block the buttons.
  vi.advanceTimersByTime(5000);
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

test('after a press, the other buttons ignore presses for a moment, except those for a single use', () => {
  const presses: string[] = [];
  const add = (name: string) => () => presses.push(name);
  render(
    <>
      <UIButton style="DARK" title="one" onPress={add('one')} />
      <UIButton style="DARK" title="two" onPress={add('two')} />
      <UIButton style="ORANGE" title="once" isSingleUse onPress={add('once')} />
      <UIButton style="DARK" title="off" isEnabled={false} onPress={add('off')} />
      <HeaderGroup title={{ text: '', color: 'white' }} left={[{ label: 'back', callback: add('back') }]} />
    </>,
  );
  press('one');
  vi.advanceTimersByTime(300);
  press('two');
  press('back');
  press('once');
  press('once');
  press('off');
  vi.advanceTimersByTime(100);
  press('two');
  expect(presses).toEqual(['one', 'once', 'two']);
});

test('a choice is applied before its list closes', () => {
  const calls: string[] = [];
  let list: React.ReactNode;
  render(
    <InlinePicker
      title="Order"
      options={[
        { value: 1, label: 'up' },
        { value: 2, label: 'down' },
      ]}
      selectedItem={1}
      selectItem={(value) => calls.push(`select ${value}`)}
      showOverlay={(config) => (list = config.content)}
      dismissOverlay={() => calls.push('close')}
    />,
  );
  press('Order: up');
  render(list);
  expect(screen.getByRole('radio', { name: 'up' }).getAttribute('aria-checked')).toBe('true');
  fireEvent.click(screen.getByRole('radio', { name: 'down' }));
  expect(calls).toEqual(['select 2', 'close']);
});

test.each([
  [{ score: 124, delta: 0 }, '124 - '],
  [{}, ' -  - '],
  [{ score: 5, delta: -3, showMode: 'DELTA' }, '3'],
  [{ score: 5, delta: -3, showMode: 'SCORES' }, '5'],
] as const)('a score label of %j', (props, expected) => {
  const { container } = render(<ScoreLabel {...props} />);
  for (const icon of container.querySelectorAll('[aria-hidden]')) icon.remove();
  expect(container.textContent).toBe(expected);
});
