/** Gives the keyboard to the view with this `nativeID`, without scrolling to it. */
export function focusOn(id: string): void {
  document.getElementById(id)?.focus({ preventScroll: true });
}

/**
 * The same, unless the keyboard is at something that can be pressed. Whoever plays without one sees no ring.
 */
export function offerFocus(id: string): void {
  const { activeElement, body } = document;
  if (activeElement instanceof HTMLElement && activeElement.tabIndex >= 0) return;
  const isRingSeen = activeElement === body || activeElement?.matches(':focus-visible');
  const look = !isRingSeen && { focusVisible: false };
  document.getElementById(id)?.focus({ preventScroll: true, ...look });
}

export const isFocused = (id: string): boolean => document.activeElement?.id === id;

/** Takes the focus from the field that has it, and the keyboard from the screen. */
export function releaseFocus(): void {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
}

/** For a view beside a field: a press on it leaves the field its focus. */
export const keepFocus = { onMouseDown: (event: { preventDefault: () => void }) => event.preventDefault() };

/** Gives the focus back. After typing, browsers would draw the ring there for a finger as well. */
export function returnFocus(place: HTMLElement): void {
  const look = matchMedia('(hover: none)').matches && { focusVisible: false };
  place.focus({ preventScroll: true, ...look });
}

/**
 * Tells when nothing has the focus any more: a button goes with its page when that gives way to another one of the view. The
 * answer ends it.
 */
export function watchFocus(view: HTMLElement, onLost: () => void): () => void {
  const check = () => document.activeElement === document.body && onLost();
  const look = () => {
    // Whoever has something to give the focus back to does so first.
    queueMicrotask(() => queueMicrotask(check));
    // Firefox lets go of what is out of sight only with the next picture, and in silence.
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

/** What holds the focus now, and where it was before the first of them took it. */
const holders = new Set<HTMLElement>();
let origin: Element | null = null;

const isHeld = (node: Element | null): boolean => [...holders].some((holder) => holder.contains(node));

/**
 * Moves the keyboard's focus to what a view marks with `data-focus`, or to the view itself. The answer gives it back to
 * where it was, unless the user has gone on elsewhere. `delay` is in ms.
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
    // Once what it covered can be reached again.
    queueMicrotask(() => {
      for (const place of [before, origin]) {
        const { activeElement, body } = document;
        const isFree = !activeElement || activeElement === body || view.contains(activeElement);
        if (isFree && place instanceof HTMLElement) returnFocus(place);
      }
    });
  };
}
