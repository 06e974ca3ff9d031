/*
 * Tests the order of screens and windows using a real navigation context whose views are plain
 * strings. Each test gets a fresh context with four registered screens, and compares the stack
 * with the current, previous or topmost names after awaited calls.
 */
import { beforeEach, expect, test } from 'vitest';
import { NavigationContext } from './NavigationContext';

let navigation: NavigationContext;

beforeEach(() => {
  navigation = new NavigationContext({ primeDebounce: () => {} });
  for (const name of ['HOME', 'GAME', 'SETTINGS', 'SETTINGS_DEEP'] as const) {
    navigation.registerComponent(name, name);
  }
});

const names = () => navigation.model.stack.map((screen) => screen.name);

test('a screen that is opened too early waits for the first one', async () => {
  const pushed = navigation.navigateTo('GAME');
  void navigation.setStartScreen('HOME');
  // The start screen has been requested but hasn't appeared yet, so the earlier request for the
  // game is still waiting.
  expect(navigation.currentScreen).toBeNull();
  await pushed;
  expect(names()).toEqual(['HOME', 'GAME']);
  expect(navigation.prevScreen).toBe('HOME');
});

test('a screen is opened only once, and closed singly, by name or by Back', async () => {
  await navigation.setStartScreen('HOME');
  await navigation.navigateTo('GAME');
  await Promise.all([navigation.navigateTo('SETTINGS'), navigation.navigateTo('SETTINGS')]);
  await navigation.navigateTo('SETTINGS_DEEP');
  expect(names()).toEqual(['HOME', 'GAME', 'SETTINGS', 'SETTINGS_DEEP']);

  // Both calls read the same current screen before either finishes, so they close one screen, not
  // two.
  await Promise.all([navigation.popScreen(), navigation.popScreen()]);
  expect(names()).toEqual(['HOME', 'GAME', 'SETTINGS']);

  // The game is already in the stack, so this closes the settings above it instead of adding a
  // second game.
  await navigation.navigateTo('GAME');
  expect(names()).toEqual(['HOME', 'GAME']);

  await navigation.navigateTo('SETTINGS');
  await navigation.popScreen('HOME');
  expect(names()).toEqual(['HOME']);
  // The previous screen is the one shown before, even though it has been closed and nothing lies
  // beneath the home screen.
  expect(navigation.prevScreen).toBe('SETTINGS');

  await navigation.navigateTo('GAME');
  expect([navigation.popByBackButton(), navigation.popByBackButton()]).toEqual([true, false]);
  await expect(navigation.popScreen('SETTINGS')).rejects.toThrow(
    'no component registered with name SETTINGS',
  );
});

test('the newest window is known, even under an alert', async () => {
  navigation.registerComponent('OVERLAY_KNOWLEDGE', 'rules');
  navigation.registerComponent('MODAL_ALERT_10', 'alert');
  await navigation.showOverlay('OVERLAY_KNOWLEDGE');
  await navigation.showOverlay('MODAL_ALERT_10');
  expect(navigation.topOverlayID).toBe('OVERLAY_KNOWLEDGE');
  await navigation.dismissOverlay('OVERLAY_KNOWLEDGE');
  // The alert is still open, but it doesn't count as a window here.
  expect(navigation.topOverlayID).toBeNull();
  expect(navigation.stack.modals).toHaveLength(1);
});
