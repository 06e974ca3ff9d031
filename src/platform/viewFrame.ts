export interface Frame {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** Tells where a view is in the window: at once, also while nothing is drawn, and when its size has changed. */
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

/** Where a view is in another one; its movements may be under way, if both make them. */
export function frameWithin(outer: unknown, view: unknown): Frame | undefined {
  if (!(outer instanceof HTMLElement) || !(view instanceof HTMLElement)) return undefined;
  const origin = outer.getBoundingClientRect();
  const { x, y, width, height } = view.getBoundingClientRect();
  return { x: x - origin.x, y: y - origin.y, width, height };
}

/** A view's own height, whatever its movements make of it. */
export const heightOf = (view: unknown): number => (view instanceof HTMLElement ? view.offsetHeight : 0);

/** Whether a view is drawn: the app is not in the background, and no other screen covers the view. */
export const isInSight = (view: unknown): boolean =>
  view instanceof Element &&
  document.visibilityState !== 'hidden' &&
  (view.checkVisibility?.({ visibilityProperty: true }) ?? true);
