/** A finger, or the mouse, since it touched a view. Distances in points, velocities in points per ms. */
export interface Touch {
  readonly dx: number;
  readonly dy: number;
  readonly vx: number;
  readonly vy: number;
}

interface TouchListener {
  /** Whether the touch is taken; else it goes to what lies beneath. The point is relative to the view. */
  start(point: { readonly x: number; readonly y: number }): boolean;
  move(touch: Touch): void;
  /** The finger was lifted, or the touch was taken away: by the system, or for two fingers that enlarge the page. */
  end(isTakenAway: boolean): void;
  /** A key, or a screen reader, has pressed the view. */
  activate(): void;
}

/** From here a touch is a drag, no press of something inside the view. */
const PRESS_SLOP = 8;
/** A finger that rests so long before it is lifted has no velocity, in ms. */
const REST_TIME = 100;

/** Touches that something inside another view has taken. */
const taken = new WeakSet<Event>();

/** Follows touches that begin on a view, also where they leave it. The answer ends it. */
export function watchTouches(view: unknown, listener: TouchListener): () => void {
  if (!(view instanceof HTMLElement)) return () => {};
  const watch = new AbortController();
  let gesture: AbortController | undefined;
  let mayScroll = false;

  const down = (first: PointerEvent) => {
    if (gesture || !first.isPrimary || first.button !== 0 || taken.has(first)) return;
    const { left, top } = view.getBoundingClientRect();
    if (!listener.start({ x: first.clientX - left, y: first.clientY - top })) return;
    taken.add(first);
    gesture = new AbortController();
    mayScroll = getComputedStyle(view).touchAction.includes('pan');
    const { signal } = gesture;
    let last = first;
    let vx = 0;
    let vy = 0;
    let isDrag = false;

    const move = (event: PointerEvent) => {
      if (event.pointerId !== first.pointerId) return;
      const time = event.timeStamp - last.timeStamp;
      if (time > 0) {
        vx = (event.clientX - last.clientX) / time;
        vy = (event.clientY - last.clientY) / time;
        last = event;
      }
      const dx = event.clientX - first.clientX;
      const dy = event.clientY - first.clientY;
      isDrag ||= Math.hypot(dx, dy) >= PRESS_SLOP;
      listener.move({ dx, dy, vx, vy });
    };
    const finish = (isTakenAway: boolean) => {
      gesture?.abort();
      gesture = undefined;
      if (isDrag) swallowClick();
      listener.end(isTakenAway);
    };
    const end = (event: PointerEvent) => {
      if (event.pointerId !== first.pointerId) return;
      if (isDrag && event.timeStamp - last.timeStamp > REST_TIME) {
        listener.move({ dx: last.clientX - first.clientX, dy: last.clientY - first.clientY, vx: 0, vy: 0 });
      }
      finish(event.type === 'pointercancel');
    };
    // Two fingers enlarge the page, unless the first one is dragging something.
    const second = (event: PointerEvent) => {
      if (event.pointerId !== first.pointerId && !isDrag) finish(true);
    };
    addEventListener('pointerdown', second, { signal, capture: true });
    addEventListener('pointermove', move, { signal });
    addEventListener('pointerup', end, { signal });
    addEventListener('pointercancel', end, { signal });
  };
  // The browser would take a throw for the start of a scroll, and the next tap for its end.
  const keepFromScrolling = (event: TouchEvent) => {
    if (gesture && !mayScroll && event.cancelable) event.preventDefault();
  };
  const key = (event: KeyboardEvent) => {
    if (event.target !== view || (event.key !== 'Enter' && event.key !== ' ')) return;
    event.preventDefault();
    listener.activate();
  };

  const { signal } = watch;
  view.addEventListener('pointerdown', down, { signal });
  view.addEventListener('touchmove', keepFromScrolling, { signal, passive: false });
  view.addEventListener('keydown', key, { signal });
  // A long press or a pulled picture would take the touch away.
  view.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
  view.addEventListener('dragstart', (event) => event.preventDefault(), { signal });
  return () => {
    watch.abort();
    gesture?.abort();
  };
}

/**
 * A touch that begins on the view over a button goes to that button; over one that fills the screen (`data-layer`) only
 * a tap does, and a drag is the view's. The answer ends it.
 */
export function yieldToButtons(view: unknown): () => void {
  if (!(view instanceof HTMLElement)) return () => {};
  const pass = (event: PointerEvent) => {
    const elements = document.elementsFromPoint(event.clientX, event.clientY);
    const beneath = elements.find((each) => !each.contains(view));
    const button = beneath?.closest<HTMLElement>('button:not([tabindex="-1"])');
    if (!beneath || !button) return;
    if (button.dataset.layer !== undefined) {
      pressByTap(button, event);
      return;
    }
    event.stopPropagation();
    beneath.dispatchEvent(new PointerEvent(event.type, event));
  };
  view.addEventListener('pointerdown', pass);
  return () => view.removeEventListener('pointerdown', pass);
}

function pressByTap(button: HTMLElement, first: PointerEvent): void {
  const end = new AbortController();
  const { signal } = end;
  const up = ({ pointerId, clientX, clientY }: PointerEvent) => {
    if (pointerId !== first.pointerId) return;
    end.abort();
    if (Math.hypot(clientX - first.clientX, clientY - first.clientY) < PRESS_SLOP) button.click();
  };
  addEventListener('pointerup', up, { signal });
  addEventListener('pointercancel', () => end.abort(), { signal });
}

/** The end of a drag presses nothing that the pointer happens to be on. */
function swallowClick(): void {
  const swallow = (event: Event) => event.stopPropagation();
  addEventListener('click', swallow, { capture: true, once: true });
  setTimeout(() => removeEventListener('click', swallow, { capture: true }), 0);
}

/** Whether a click comes from a key or a screen reader: then no finger was there to watch. */
export const isKeyPress = (click: object): boolean => 'detail' in click && click.detail === 0;
