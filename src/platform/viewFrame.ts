interface Frame {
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

/** Whether a view is drawn: the app is not in the background, and no other screen covers the view. */
export const isInSight = (view: unknown): boolean =>
  view instanceof Element &&
  document.visibilityState !== 'hidden' &&
  (view.checkVisibility?.({ visibilityProperty: true }) ?? true);
