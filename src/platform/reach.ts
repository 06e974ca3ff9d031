/** Whether touch, keyboard and screen reader find a view and what it holds. */
export function setReachable(view: unknown, isReachable: boolean): void {
  if (view instanceof HTMLElement) view.inert = !isReachable;
}

/**
 * Moves the keyboard's focus to what a view marks with `data-focus`, or to the view itself. The answer gives it back,
 * unless the user has gone on elsewhere.
 */
export function holdFocus(view: unknown): () => void {
  if (!(view instanceof HTMLElement)) return () => {};
  const before = document.activeElement;
  const target = view.querySelector<HTMLElement>('[data-focus]') ?? view;
  target.focus({ preventScroll: true });
  return () =>
    queueMicrotask(() => {
      const { activeElement, body } = document;
      const isFree = !activeElement || activeElement === body || view.contains(activeElement);
      if (isFree && before instanceof HTMLElement) before.focus({ preventScroll: true });
    });
}
