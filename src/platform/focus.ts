/** Focuses the view with this `nativeID` without scrolling to it. */
export function focusOn(id: string): void {
  document.getElementById(id)?.focus({ preventScroll: true });
}

/**
 * Focuses the view with this `nativeID`, unless a button or a field already has the focus. The focus ring
 * only appears for users who have been using the keyboard.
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
 * Focuses an element. On touch screens, this hides the focus ring, which browsers would show if the user has
 * typed something before.
 */
export function returnFocus(place: HTMLElement): void {
  const look = matchMedia('(hover: none)').matches && { focusVisible: false };
  place.focus({ preventScroll: true, ...look });
}

/**
 * Calls `onLost` when no element has the focus any more, for example because the focused button was removed
 * from `view`. Returns a function that stops watching.
 */
export function watchFocus(view: HTMLElement, onLost: () => void): () => void {
  const check = () => document.activeElement === document.body && onLost();
  const look = () => {
    // Check a moment later whether the focus is lost. Other code, such as `holdFocus`, may be about to focus
    // another element.
    queueMicrotask(() => queueMicrotask(check));
    // When the focused element is hidden, Firefox removes the focus only in the next frame, and without an
    // event. So check again after that frame whether the focus is lost.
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

/** The views that have taken the focus with `holdFocus`, and the element outside them that had it last. */
const holders = new Set<HTMLElement>();
let origin: Element | null = null;

const isHeld = (node: Element | null): boolean => [...holders].some((holder) => holder.contains(node));

/**
 * Focuses the element with `data-focus` in a view, or the view itself if there is none, after `delay` ms.
 * Returns a function that gives the focus back to the previous element, unless the user has focused something
 * else.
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
    // Wait a moment before returning the focus: elements that were covered by the view can't be focused yet.
    queueMicrotask(() => {
      for (const place of [before, origin]) {
        const { activeElement, body } = document;
        const isFree = !activeElement || activeElement === body || view.contains(activeElement);
        if (isFree && place instanceof HTMLElement) returnFocus(place);
      }
    });
  };
}
