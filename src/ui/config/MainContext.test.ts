// @vitest-environment happy-dom
import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { settle } from '../../../tests/support/settle';
import { MainContext } from './MainContext';

test('notices of the game and of the home screen are shown with their texts', async () => {
  const { features, homeScreenContext, toastContext } = new MainContext();
  const { gameContext } = await features.get();
  // This context comes with the late features and the next one exists from the start, yet both
  // notices must reach the same toast model, in call order.
  gameContext.dependencies.showToast('one');
  homeScreenContext.dependencies.showToast('two');
  expect(toastContext.model.toastData.map(({ content }) => content)).toEqual([
    { type: 'CText', text: 'one' },
    { type: 'CText', text: 'two' },
  ]);
});

test('Back answers an alert before it reaches the game beneath', async () => {
  const { features, overlayContext, androidBackButtonContext } = new MainContext();
  const { gameContext } = await features.get();
  const taken: string[] = [];
  // `push` returns the new length, so the handler returns true and counts the press as taken.
  gameContext.dependencies.onBackButton(() => taken.push('game') > 0);
  overlayContext.alert({ okButton: { label: 'OK', callback: () => void taken.push('alert') } });
  // The first press must go to the alert alone. Settling lets it close before the second press,
  // which then reaches the game.
  for (let presses = 0; presses < 2; presses++) {
    androidBackButtonContext.model.applyCallbacks();
    await settle();
  }
  expect(taken).toEqual(['alert', 'game']);
});
