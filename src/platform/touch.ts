/**
 * How a finger or the mouse has moved since it touched a view: distance in points, speed in points per ms.
 */
export interface Touch {
  readonly dx: number;
  readonly dy: number;
  readonly vx: number;
  readonly vy: number;
}

interface TouchListener {
  /**
   * Called when a touch begins, with its position relative to the view. Returns false to leave the touch to
   * the views around this one.
   */
  start(point: { readonly x: number; readonly y: number }): boolean;
  move(touch: Touch): void;
  /**
   * Called when the touch ends. `isTakenAway` means that the finger wasn't lifted: the system or a second
   * finger has interrupted the touch.
   */
  end(isTakenAway: boolean): void;
  /** Called when the view is pressed with the Enter key or the space bar. */
  activate(): void;
}

/** If a finger moves at least this far, in points, it is dragging and not pressing something. */
const PRESS_SLOP = 8;
/** If a dragging finger rests longer than this before it is lifted, in ms, its speed counts as 0. */
const REST_TIME = 100;

/** Touches that a view is already handling, so that the views around it leave them alone. */
const taken = new WeakSet<Event>();

/** Follows touches that begin on a view, even if they leave it. Returns a function that stops this. */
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
    // Two fingers zoom the page, unless the first one is already dragging something.
    const second = (event: PointerEvent) => {
      if (event.pointerId !== first.pointerId && !isDrag) finish(true);
    };
    addEventListener('pointerdown', second, { signal, capture: true });
    addEventListener('pointermove', move, { signal });
    addEventListener('pointerup', end, { signal });
    addEventListener('pointercancel', end, { signal });
  };
  // The browser must not treat a fast drag as scrolling. Otherwise it might use the next tap only to stop the
  // scrolling.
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
  // The menu of a long press and the browser's own dragging of pictures would interrupt the touch.
  view.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
  view.addEventListener('dragstart', (event) => event.preventDefault(), { signal });
  return () => {
    watch.abort();
    gesture?.abort();
  };
}

/**
 * Lets touches on a view reach a button below it. If the button fills the whole screen (`data-layer`), it
 * only gets taps, and the view gets drags. Returns a function that stops this.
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

/**
 * Ignores the click that browsers report at the end of a drag. Otherwise it would press whatever is below the
 * finger.
 */
function swallowClick(): void {
  const swallow = (event: Event) => event.stopPropagation();
  addEventListener('click', swallow, { capture: true, once: true });
  setTimeout(() => removeEventListener('click', swallow, { capture: true }), 0);
}

/** Whether a click comes from the keyboard or a screen reader, and not from a finger or a mouse. */
export const isKeyPress = (click: object): boolean => 'detail' in click && click.detail === 0;
