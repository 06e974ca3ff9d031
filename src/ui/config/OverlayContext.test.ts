/*
 * Runs OverlayContext against a real NavigationContext and checks which alert or window reacts to
 * Back, to a dismissal or to a condition that ends. Before each test a new pair is built and the
 * home screen is opened. The tests then read the open modals from the navigation stack and the
 * pressed buttons from `said`. Since opening and closing are asynchronous, each step is followed
 * by `settle` before the result is read.
 */
import { observable, runInAction } from 'mobx';
import { beforeEach, expect, test } from 'vitest';
import { settle } from '../../../tests/support/settle';
import { delay } from '../../core/utils/PromiseUtils';
import type { BackHandler } from '../backbutton/BackHandler';
import type { AlertConfig } from '../overlay/AlertConfig';
import * as ThrobberUtils from '../utils/ThrobberUtils';
import { NavigationContext } from './NavigationContext';
import { OverlayContext } from './OverlayContext';

let navigation: NavigationContext;
let overlays: OverlayContext;
let pressBack: BackHandler;
const said: string[] = [];

beforeEach(async () => {
  // The array is shared by all tests, so it is emptied in place. Otherwise texts from an earlier
  // test would be counted again.
  said.length = 0;
  navigation = new NavigationContext({ primeDebounce: () => {} });
  overlays = new OverlayContext({
    ...navigation,
    modalDismissed: navigation.modalDismissed,
    // This has to be a getter, because the top overlay changes during a test. A plain value would
    // stay as it was when the object was built.
    get topOverlayID() {
      return navigation.topOverlayID;
    },
    // Keeps the registered handler, so that a test can press Back by calling it and can see
    // whether the press was used.
    onBackButton: (handler) => {
      pressBack = handler;
    },
  });
  navigation.registerComponent('HOME', 'home');
  await navigation.setStartScreen('HOME');
});

const shown = () => navigation.stack.modals.map((modal) => modal.name);
const button = (text: string) => ({ label: text, callback: () => void said.push(text) });
const notice = (text: string, rest: AlertConfig = {}): AlertConfig => ({ okButton: button(text), ...rest });
const rules = { id: 'OVERLAY_KNOWLEDGE', content: 'rules', onClose: () => void said.push('closed') } as const;

test('Back answers the newest alert first, each by its first button, then closes the window', async () => {
  overlays.overlay(rules);
  overlays.alert({ cancelButton: button('no'), okButton: button('yes') });
  overlays.alert(notice('fine'));
  await settle();
  expect(shown()).toEqual(['OVERLAY_KNOWLEDGE', 'MODAL_ALERT_1', 'MODAL_ALERT_2']);
  // The first press answers 'fine', the newest alert. The second takes 'no', because the cancel
  // button comes before the OK button. The third closes the window, which adds 'closed'. The
  // fourth finds nothing open and returns false.
  for (const isTaken of [true, true, true, false]) {
    expect(pressBack()).toBe(isTaken);
    await settle();
  }
  expect(said).toEqual(['fine', 'no', 'closed']);
  expect(shown()).toEqual([]);
});

test.each<[string, AlertConfig, string[]]>([
  ['answers the newest alert by its first button', {}, ['newest']],
  ['presses nothing where Back would not', { androidCloseOnBack: true }, []],
  ['presses nothing that would start something', { isSilentWhenDismissed: true }, []],
])('closing everything %s', async (_, config, expected) => {
  overlays.overlay(rules);
  overlays.alert(notice('older'));
  overlays.alert(notice('newest', config));
  await settle();
  overlays.dismissAll();
  // This alert is opened while the others are still closing. It must survive that, and its number
  // starts again at 1 because the model was cleared.
  overlays.alert(notice('next'));
  await settle();
  // The window adds 'closed' when it goes away. That is not a button, so it is left out of the
  // comparison.
  expect(said.filter((text) => text !== 'closed')).toEqual(expected);
  expect(shown()).toEqual(['MODAL_ALERT_1']);
  pressBack();
  await settle();
  expect(said.at(-1)).toBe('next');
});

test('Back is handled by the newest open alert, not by one that was answered', async () => {
  overlays.alert(notice('first'));
  overlays.alert(notice('second', { androidCloseOnBack: true }));
  await settle();
  // This answers 'second', the only alert with `androidCloseOnBack`. If its config still applied
  // to the next Back, everything would close and 'first' would never be said.
  overlays.dismiss();
  await settle();
  pressBack();
  await settle();
  expect(said).toEqual(['second', 'first']);
});

test('an alert that was closed without a button no longer handles Back', async () => {
  overlays.alert(notice('gone'));
  await settle();
  // Closes the alert through the navigation, past the alert model. The model must still learn of
  // it, or Back would go on pressing a button that nobody can see.
  await navigation.dismissOverlay('MODAL_ALERT_1');
  expect(pressBack()).toBe(false);
  expect(said).toEqual([]);
});

test('an alert that is no longer true closes without pressing a button', async () => {
  // The condition reads an observable, because only a change that MobX can track makes the alert
  // check it again.
  const isOver = observable.box(false);
  overlays.alert(notice('a seat is free', { isOver: () => isOver.get() }));
  await settle();
  runInAction(() => isOver.set(true));
  await settle();
  expect([overlays.isOpen, shown(), said]).toEqual([false, [], []]);
  // An alert never appears if its reason is gone before it can open.
  overlays.alert(notice('a seat is free', { isOver: () => isOver.get() }));
  await settle();
  expect(overlays.isOpen).toBe(false);
});

test('a button acts only once, after its alert has closed', async () => {
  const { callback } = overlays.alertModel.append({
    okButton: { label: 'OK', callback: () => said.push(shown().join()) },
  }).buttons[0]!;
  callback();
  callback();
  await settle();
  expect(said).toEqual(['']);
});

test.each([
  ['hidden before it has appeared', ['showThrobber', 'dismissThrobber'], []],
  ['shown again at once', ['showThrobber', 'dismissThrobber', 'showThrobber'], ['THROBBER']],
  ['shown twice', ['showThrobber', 'showThrobber'], ['THROBBER']],
] as const)('the last request for the busy indicator wins: %s', async (_, requests, expected) => {
  // The requests are not awaited one by one, so a later one arrives while an earlier one is still
  // under way.
  for (const request of requests) void navigation[request]();
  await settle();
  expect(shown()).toEqual(expected);
});

test('the busy indicator stays if it is needed again before it disappears', async () => {
  ThrobberUtils.throbberShow();
  ThrobberUtils.throbberHide();
  ThrobberUtils.throbberShow();
  // The indicator is hidden 100 ms after a request to hide it. After 150 ms, a timer that the
  // second `throbberShow` had failed to cancel would have fired.
  await delay(150);
  expect(shown()).toEqual(['THROBBER']);
});
