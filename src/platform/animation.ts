import { isMotionReduced } from './motion';

/** Slows down towards the end, as a thrown object does. */
export const EASE_OUT = 'cubic-bezier(0.5, 1, 0.89, 1)';

/**
 * The look of a view at one moment of an animation. It only has properties that the browser can change
 * without a new layout. `at` is the moment, from 0 (start) to 1 (end).
 */
export interface AnimationFrame {
  readonly at?: number;
  readonly opacity?: number;
  readonly transform?: string;
}

interface AnimationTiming {
  /** How long the animation takes, in ms. */
  readonly duration: number;
  /** A CSS timing function. By default, `animate` uses "ease" (or `steps`) and `fill` uses `EASE_OUT`. */
  readonly easing?: string;
  readonly isEndless?: boolean;
  /**
   * If set, the view moves in this many steps instead of smoothly. This saves battery in endless animations.
   */
  readonly steps?: number;
  /** How long the view shows the first frame before it starts to move, in ms. */
  readonly delay?: number;
}

/**
 * Animates a view. The browser does it on its own, without React rendering anything. Afterwards, the view
 * looks as its style says. Returns a function that stops the animation.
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

/** Selects screens that another screen covers completely. `theme.css` pauses their CSS animations. */
const COVERED = '[data-covered]';

/** Pauses the endless animations of a screen while another one covers it. */
export function pauseIfCovered(screen: Element, isCovered: boolean): void {
  for (const animation of screen.getAnimations?.({ subtree: true }) ?? []) {
    if (animation instanceof CSSAnimation || animation instanceof CSSTransition) continue;
    if (animation.effect?.getTiming().iterations !== Number.POSITIVE_INFINITY) continue;
    if (isCovered) animation.pause();
    else animation.play();
  }
}

/** Moves a view by this many points from its normal position, without a new layout or rendering. */
export function shift(view: unknown, x: number, y: number): void {
  if (view instanceof HTMLElement) view.style.translate = `${x}px ${y}px`;
}

/** Sets the opacity of a view, from 0 to 1, without rendering. */
export function fade(view: unknown, opacity: number): void {
  if (view instanceof HTMLElement) view.style.opacity = String(opacity);
}

interface Pose {
  /** Distance from the normal position in points, as in `shift`. */
  readonly place?: { readonly x: number; readonly y: number };
  /** Rotation around the middle, in degrees clockwise. */
  readonly rotate?: number;
  readonly scale?: number;
  /** From 0 (invisible) to 1 (opaque). */
  readonly opacity?: number;
}

/**
 * Moves, rotates, scales or fades a view, at once or within `duration` ms. The view starts from wherever it
 * is at the moment, and the browser animates it on its own. Properties that are left out don't change.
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

/**
 * Call this between two calls of `pose`, so that the second movement starts where the first one has put the
 * view. Otherwise the browser might skip the first one, because it hasn't drawn it yet.
 */
export function hold(view: unknown): void {
  if (view instanceof HTMLElement) view.getBoundingClientRect();
}

/** Scales the width of a view to this share, from 0 to 1. With `timing`, it grows or shrinks gradually. */
export function fill(view: unknown, share: number, timing?: AnimationTiming): void {
  if (!(view instanceof HTMLElement)) return;
  const { duration = 0, easing = EASE_OUT } = timing ?? {};
  view.style.transition = `scale ${isMotionReduced() ? 0 : duration}ms ${easing}`;
  view.style.scale = `${share} 1`;
}

/** Makes a view invisible and unreachable without changing the layout, or shows it again. */
export function hide(view: unknown, isHidden: boolean): void {
  if (view instanceof HTMLElement) view.style.visibility = isHidden ? 'hidden' : '';
}

/** Sets which view is on top: one with a higher `depth` covers the others. A raised view has a shadow. */
export function stack(view: unknown, depth: number, isRaised: boolean): void {
  if (!(view instanceof HTMLElement)) return;
  view.style.zIndex = String(depth);
  view.style.boxShadow = isRaised ? '0 10px 18px rgba(0,0,0,0.4)' : '';
}
