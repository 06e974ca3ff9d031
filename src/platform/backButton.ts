import { afterStep } from './afterStep';

// Browsers have no event for the Back button: it just goes back in the history. To notice it, the page adds
// entries to the history, one for each time that Back would do something in the app, such as closing a menu
// or leaving a screen. Each entry stores its number. If the user presses Back, the current number becomes
// smaller, and `onPress` is called. For example:
//   the page is opened              entry 0
//   a screen is opened              entries 0, 1
//   a menu is opened there          entries 0, 1, 2
//   Back: the menu is closed        entries 0, 1
//
// When Back has nothing to close in the app, the page is at entry 0 of its history. Back then leaves the page
// as usual.

/** The number of the current entry of the history, or `undefined` if a link has made the entry. */
const entry = (): number | undefined => (typeof history.state === 'number' ? history.state : undefined);

/**
 * Calls `onPress` for each press of the Back button or the Escape key. In a text field, Escape only removes
 * the focus.
 *
 * Returns a function that expects the number of things that Back can close. Call it whenever this number has
 * changed. Pass `undefined` as long as the number isn't known: after a reload, the history then keeps the
 * entries that it had before.
 */
export function onBackPress(onPress: () => void): (count: number | undefined) => void {
  let wanted: number | undefined;
  let current = entry() ?? 0;
  /**
   * The history entry to which the app itself is going back, so that this isn't taken for a press of the Back
   * button.
   */
  let target: number | undefined;
  let isTouched = false;
  /**
   * Whether the Back button would skip the history entries that the app has added. Browsers skip those that a
   * page adds before the user has touched it again after opening it or going back.
   */
  let isSkipped = false;
  let watcher: CloseWatcher | undefined;

  const follow = () => {
    if (target !== undefined || wanted === undefined) return;
    if (current > wanted) {
      target = wanted;
      history.go(wanted - current);
    }
    while (current < wanted) {
      history.pushState(++current, '');
      isSkipped ||= !isTouched;
    }
    watch();
  };

  /**
   * If the browser would skip the app's entries, a `CloseWatcher` handles the Back button. On devices that
   * have this button, it is told of a press before the history changes.
   */
  const watch = () => {
    if (!isSkipped || !wanted) {
      watcher?.destroy();
      watcher = undefined;
    } else if (!watcher && 'CloseWatcher' in globalThis) {
      watcher = new CloseWatcher();
      watcher.onclose = () => {
        watcher = undefined;
        history.back();
      };
    }
  };

  // Numbers the current entry, but leaves its URL as it is: this may still contain the link that has opened
  // the page.
  history.replaceState(current, '');
  addEventListener('popstate', () => {
    const now = entry();
    if (now === undefined) {
      // This isn't a press of the Back button: the user has followed a link, which has made a new entry.
      history.replaceState(++current, '', location.pathname + location.search);
      afterStep(follow);
      return;
    }
    const from = target ?? current;
    if (target === undefined) isTouched = false;
    target = undefined;
    current = now;
    for (let press = current; press < from; press++) onPress();
    // If the press has closed nothing, `follow` adds its history entry again.
    afterStep(follow);
  });
  const onTouch = () => {
    isTouched = true;
    isSkipped = false;
    watch();
  };
  addEventListener('pointerup', onTouch, { capture: true, passive: true });
  addEventListener('keydown', (event) => {
    if (event.key !== 'Escape') onTouch();
    else if (!event.defaultPrevented && !event.isComposing) {
      event.preventDefault();
      const { activeElement: field } = document;
      if (field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement) field.blur();
      else onPress();
    }
  });
  return (count) => {
    wanted = count;
    follow();
  };
}
