export interface Frame {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/**
 * Calls `listener` with the position and size of a view in the window, at once and whenever the size changes.
 * Returns a function that stops this.
 */
export function watchFrame(view: unknown, listener: (frame: Frame) => void): () => void {
  if (!(view instanceof HTMLElement)) return () => {};
  const tell = () => {
    const { x, y, width, height } = view.getBoundingClientRect();
    listener({ x, y, width, height });
  };
  const observer = new ResizeObserver(tell);
  observer.observe(view);
  tell();
  return () => observer.disconnect();
}

/**
 * Returns the position and size of `view` relative to `outer`. During an animation, they are only right if
 * both views move together.
 */
export function frameWithin(outer: unknown, view: unknown): Frame | undefined {
  if (!(outer instanceof HTMLElement) || !(view instanceof HTMLElement)) return undefined;
  const origin = outer.getBoundingClientRect();
  const { x, y, width, height } = view.getBoundingClientRect();
  return { x: x - origin.x, y: y - origin.y, width, height };
}

/** The height of a view without the effect of animations. */
export const heightOf = (view: unknown): number => (view instanceof HTMLElement ? view.offsetHeight : 0);

/** Whether a view can be seen: the app isn't in the background, and no other screen covers the view. */
export const isInSight = (view: unknown): boolean =>
  view instanceof Element &&
  document.visibilityState !== 'hidden' &&
  (view.checkVisibility?.({ visibilityProperty: true }) ?? true);
