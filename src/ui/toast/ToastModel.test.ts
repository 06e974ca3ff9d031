import { observable, runInAction } from 'mobx';
import { expect, test, vi } from 'vitest';
import type { ToastContent } from '../components/ToastContent';
import { ToastModel } from './ToastModel';

test.each<[string, ToastContent, number]>([
  ['a short text', { type: 'CText', text: 'x'.repeat(50) }, 4000],
  ['a longer text', { type: 'CText', text: 'x'.repeat(51) }, 8000],
  ['a view', { type: 'CComponent', component: 'view' }, 12_000],
])('%s is removed when its time is over', (_, content, time) => {
  vi.useFakeTimers();
  const model = new ToastModel();
  model.appendToast(content);
  vi.advanceTimersByTime(time - 1);
  expect(model.toastData).toHaveLength(1);
  vi.advanceTimersByTime(1);
  expect(model.toastData).toEqual([]);
});

test('the next step of a deal removes notices about the last one, but not those about people', () => {
  const isClaraBack = observable.box(false);
  const model = new ToastModel();
  model.appendToast({ type: 'CText', text: 'Anna joined the table!' });
  model.appendToast({ type: 'CText', text: 'Clara left the table' }, () => isClaraBack.get());
  model.appendToast({ type: 'CText', text: 'Boris makes bid' }, 'NEXT_STEP');
  model.removeOfStep();
  const about = (name: string) => ({ content: { text: expect.stringContaining(name) } });
  expect(model.toastData).toMatchObject([about('Anna'), about('Clara')]);
  runInAction(() => isClaraBack.set(true));
  expect(model.toastData).toMatchObject([about('Anna')]);
});

test('a repeated text is shown only once, and for its full time', () => {
  vi.useFakeTimers();
  const model = new ToastModel();
  model.appendToast({ type: 'CText', text: 'not now' });
  vi.advanceTimersByTime(3000);
  model.appendToast({ type: 'CText', text: 'not now' });
  expect(model.toastData).toHaveLength(1);
  vi.advanceTimersByTime(3000);
  expect(model.toastData).toHaveLength(1);
});
