/** Focuses the view with this `nativeID` without scrolling to it. */
export function focusOn(id: string): void {
  document.getElementById(id)?.focus({ preventScroll: true });
}

/**
 * Focuses the view with this `nativeID`, unless the focus is already on something that can be pressed. The
 * focus ring only appears for users who have been using the keyboard.
 */
export function offerFocus(id: string): void {
  const { activeElement, body } = document;
  if (activeElement instanceof HTMLElement && activeElement.tabIndex >= 0) return;
  const isRingSeen = activeElement === body || activeElement?.matches(':focus-visible');
  const look = !isRingSeen && { focusVisible: false };
  document.getElementById(id)?.focus({ preventScroll: true, ...look });
}

export const isFocused = (id: string): boolean => document.activeElement?.id === id;

/** Removes the focus from the current field, which also closes an on-screen keyboard. */
export function releaseFocus(): void {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
}

/** Properties for a view next to a text field: pressing the view doesn't take the focus from the field. */
export const keepFocus = { onMouseDown: (event: { preventDefault: () => void }) => event.preventDefault() };

/**
 * Focuses an element, on touch screens without the focus ring, which browsers would draw there after typing.
 */
export function returnFocus(place: HTMLElement): void {
  const look = matchMedia('(hover: none)').matches && { focusVisible: false };
  place.focus({ preventScroll: true, ...look });
}

/**
 * Calls `onLost` when nothing has the focus any more, for example because the focused button was removed from
 * `view`. Returns a function that ends this.
 */
export function watchFocus(view: HTMLElement, onLost: () => void): () => void {
  const check = () => document.activeElement === document.body && onLost();
  const look = () => {
    // Waits a moment, because other code, such as `holdFocus`, may be about to return the focus to an earlier
    // place.
    queueMicrotask(() => queueMicrotask(check));
    // Firefox only removes the focus from a hidden element with the next frame, and without an event.
    requestAnimationFrame(() => setTimeout(check));
  };
  const onFocusOut = ({ relatedTarget }: FocusEvent) => relatedTarget === null && look();
  document.addEventListener('focusout', onFocusOut);
  const observer = new MutationObserver(look);
  observer.observe(view, { childList: true, subtree: true });
  return () => {
    document.removeEventListener('focusout', onFocusOut);
    observer.disconnect();
  };
}

/** The views that hold the focus (see `holdFocus`), and the element that had it before the first of them. */
const holders = new Set<HTMLElement>();
let origin: Element | null = null;

const isHeld = (node: Element | null): boolean => [...holders].some((holder) => holder.contains(node));

/**
 * Moves the focus to the element with `data-focus` in a view, or to the view itself, after `delay` ms.
 * Returns a function that moves it back to where it was, unless the user has focused something else.
 */
export function holdFocus(view: unknown, delay = 0): () => void {
  if (!(view instanceof HTMLElement)) return () => {};
  const before = document.activeElement;
  if (before !== document.body && !isHeld(before)) origin = before;
  holders.add(view);
  const target = view.querySelector<HTMLElement>('[data-focus]') ?? view;
  const move = () => target.focus({ preventScroll: true });
  const timer = delay > 0 ? setTimeout(move, delay) : move();
  return () => {
    clearTimeout(timer ?? undefined);
    holders.delete(view);
    // Returns the focus a moment later, because what the view covered can't be focused yet.
    queueMicrotask(() => {
      for (const place of [before, origin]) {
        const { activeElement, body } = document;
        const isFree = !activeElement || activeElement === body || view.contains(activeElement);
        if (isFree && place instanceof HTMLElement) returnFocus(place);
      }
    });
  };
}
