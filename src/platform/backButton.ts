import { afterStep } from './afterStep';

/** How many entries of the browser's history lie between this one and the page as it was opened; none for a link's. */
const entry = (): number | undefined => (typeof history.state === 'number' ? history.state : undefined);

/**
 * Calls `onPress` at each press of the device's Back button or of Escape, which in a text field leaves the field. The
 * page has one entry in the history for each press that it has a use for, and the function returned here takes their
 * number. With none, Back leaves the page; while the number is not known, what an earlier life of the page has left
 * stays.
 */
export function onBackPress(onPress: () => void): (count: number | undefined) => void {
  let wanted: number | undefined;
  let current = entry() ?? 0;
  /** Where a step of our own is going. */
  let target: number | undefined;
  let isTouched = false;
  /** The browser passes over entries that were made with no touch since the start or the last Back. */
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

  /** Where Back is a button of the device, a watcher hears it before the history does. */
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

  // The address may still hold the link that has opened the page.
  history.replaceState(current, '');
  addEventListener('popstate', () => {
    const now = entry();
    if (now === undefined) {
      // Not a press: a link has made an entry of its own.
      history.replaceState(++current, '', location.pathname + location.search);
      afterStep(follow);
      return;
    }
    const from = target ?? current;
    if (target === undefined) isTouched = false;
    target = undefined;
    current = now;
    for (let press = current; press < from; press++) onPress();
    // A press that has closed nothing gets its entry back.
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
