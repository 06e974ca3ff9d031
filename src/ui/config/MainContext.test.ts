// @vitest-environment happy-dom
import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { MainContext } from './MainContext';

test('a notice of the game and of the home screen is shown with its text', () => {
  const { gameContext, homeScreenContext, toastContext } = new MainContext();
  gameContext.dependencies.showToast('one');
  homeScreenContext.dependencies.showToast('two');
  expect(toastContext.model.toastData.map(({ content }) => content)).toEqual([
    { type: 'CText', text: 'one' },
    { type: 'CText', text: 'two' },
  ]);
});
