import { isMotionReduced } from './motion';

/** Slows down towards the end, as a thrown object does. */
export const EASE_OUT = 'cubic-bezier(0.5, 1, 0.89, 1)';

/** A moment of a movement: what is drawn without a new layout. `at` is its share of the time. */
export interface AnimationFrame {
  readonly at?: number;
  readonly opacity?: number;
  readonly transform?: string;
}

interface AnimationTiming {
  /** In ms. */
  readonly duration: number;
  /** A CSS timing function; "ease" when absent. */
  readonly easing?: string;
  readonly isEndless?: boolean;
  /** Moves so many times, and not with each picture of the screen: what always moves would cost a phone its battery. */
  readonly steps?: number;
  /** So long the view keeps the first frame before, in ms. */
  readonly delay?: number;
}

/**
 * Plays a movement on a view of the screen. The browser draws it beside the script, without rendering any
 * component; afterwards the view looks as its own style says. The answer stops it.
 */
export function animate(
  view: unknown,
  frames: readonly AnimationFrame[],
  {
    duration,
    steps,
    easing = steps ? `steps(${steps})` : 'ease',
    isEndless = false,
    delay = 0,
  }: AnimationTiming,
): () => void {
  if (!(view instanceof Element) || !view.animate || isMotionReduced()) return () => {};
  const animation = view.animate(
    frames.map(({ at, ...style }) => (at === undefined ? style : { ...style, offset: at })),
    {
      duration,
      easing,
      delay,
      fill: 'backwards',
      iterations: isEndless ? Number.POSITIVE_INFINITY : 1,
    },
  );
  if (isEndless && view.closest(COVERED)) animation.pause();
  return () => animation.cancel();
}

/** A screen that another one covers wholly. The style sheet holds its busy signs still. */
const COVERED = '[data-covered]';

/** Holds still what would move for ever on a covered screen, and lets it go on when the screen is seen again. */
export function pauseIfCovered(screen: Element, isCovered: boolean): void {
  for (const animation of screen.getAnimations?.({ subtree: true }) ?? []) {
    if (animation instanceof CSSAnimation || animation instanceof CSSTransition) continue;
    if (animation.effect?.getTiming().iterations !== Number.POSITIVE_INFINITY) continue;
    if (isCovered) animation.pause();
    else animation.play();
  }
}

/** Puts a view's own place by a shift in points, without a layout or a component rendered. */
export function shift(view: unknown, x: number, y: number): void {
  if (view instanceof HTMLElement) view.style.translate = `${x}px ${y}px`;
}

/** Puts a view's own opacity, from 0 to 1, in the same way. */
export function fade(view: unknown, opacity: number): void {
  if (view instanceof HTMLElement) view.style.opacity = String(opacity);
}

interface Pose {
  /** As `shift` puts it. */
  readonly place?: { readonly x: number; readonly y: number };
  /** A turn about the middle, clockwise in degrees. */
  readonly rotate?: number;
  readonly scale?: number;
  /** From 0 to 1. */
  readonly opacity?: number;
}

/**
 * Gives a view a pose, at once or ever slower in `duration` ms. The browser draws the way beside the script, and
 * from wherever the view is; what the pose leaves out goes on as it was.
 */
export function pose(view: unknown, { place, rotate, scale, opacity }: Pose, duration = 0): void {
  if (!(view instanceof HTMLElement)) return;
  const { style } = view;
  const time = duration > 0 && !isMotionReduced() ? duration : 0;
  const looks = { translate: place, rotate, scale, opacity };
  style.transition = Object.entries(looks)
    .map(([look, value]) => `${look} ${value === undefined ? 0 : time}ms ${EASE_OUT}`)
    .join();
  if (place) shift(view, place.x, place.y);
  if (rotate !== undefined) style.rotate = `${rotate}deg`;
  if (scale !== undefined) style.scale = String(scale);
  if (opacity !== undefined) style.opacity = String(opacity);
}

/** Lets the next pose begin from the present one, also when neither has been drawn. */
export function hold(view: unknown): void {
  if (view instanceof HTMLElement) view.getBoundingClientRect();
}

/** Makes a view as long as a share of its place, from 0 to 1; at once, or growing from where it is. */
export function fill(view: unknown, share: number, timing?: AnimationTiming): void {
  if (!(view instanceof HTMLElement)) return;
  const { duration = 0, easing = EASE_OUT } = timing ?? {};
  view.style.transition = `scale ${isMotionReduced() ? 0 : duration}ms ${easing}`;
  view.style.scale = `${share} 1`;
}

/** Lets nobody see, find or touch a view; it keeps its place. */
export function hide(view: unknown, isHidden: boolean): void {
  if (view instanceof HTMLElement) view.style.visibility = isHidden ? 'hidden' : '';
}

/** Puts a view before others of its parent: the higher, the nearer. A raised one throws a long shadow. */
export function stack(view: unknown, depth: number, isRaised: boolean): void {
  if (!(view instanceof HTMLElement)) return;
  view.style.zIndex = String(depth);
  view.style.boxShadow = isRaised ? '0 10px 18px rgba(0,0,0,0.4)' : '';
}
