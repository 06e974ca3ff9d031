import { type CSSProperties, type MouseEvent, type ReactNode, useLayoutEffect, useRef } from 'react';
import { pauseIfCovered } from './animation';
import { returnFocus, watchFocus } from './focus';
import { isMotionReduced } from './motion';
import { isKeyPress } from './touch';

/** How long a surface takes to appear or disappear, in ms. */
export const SURFACE_TIME = 200;

/**
 * Two clicks count as a double click if less time (in ms) and distance (in points) than this is between them.
 */
const DOUBLE_CLICK = { time: 400, distance: 16 };

let lastClick = { surface: null as EventTarget | null, time: 0, x: 0, y: 0 };

/**
 * Ignores the second click of a double click if the first one has brought up another surface. The user hasn't
 * seen yet what is under the pointer now.
 */
function dropStrayClick(event: MouseEvent): void {
  if (isKeyPress(event)) return;
  const { currentTarget: surface, timeStamp: time, clientX: x, clientY: y } = event;
  const isDouble =
    time - lastClick.time < DOUBLE_CLICK.time &&
    Math.hypot(x - lastClick.x, y - lastClick.y) < DOUBLE_CLICK.distance;
  if (isDouble && surface !== lastClick.surface) event.stopPropagation();
  else lastClick = { surface, time, x, y };
}

interface SurfaceProps {
  readonly children: ReactNode;
  /** Whether the surface can be used by touch, keyboard and screen readers. */
  readonly isReachable: boolean;
  /** Whether another surface covers this one completely. */
  readonly isCovered: boolean;
  /** Whether touches next to the surface's content go to whatever is below. */
  readonly isPassable: boolean;
  readonly isLeaving: boolean;
  /** How the surface looks before it appears and after it has disappeared, if it is animated. */
  readonly outside?: Keyframe | undefined;
}

/**
 * A layer that fills the window, such as a screen. While others cover it, it stays in the page but can't be
 * used. It remembers which of its elements had the focus, and gives it back when it can be used again.
 */
export function Surface(props: SurfaceProps) {
  const { children, isReachable, isCovered, isPassable, isLeaving, outside } = props;
  const ref = useRef<HTMLDivElement>(null);
  const focused = useRef<HTMLElement>(null);

  useLayoutEffect(() => {
    const node = ref.current!;
    const { activeElement: wanted } = document;
    // If a field in a new surface has taken the focus already, it keeps it.
    if (wanted !== node && node.contains(wanted)) focused.current = wanted as HTMLElement;
    node.inert = !isReachable;
    if (!isReachable || isPassable) return;
    const last = focused.current?.isConnected ? focused.current : null;
    const find = (selector: string) => node.querySelector<HTMLElement>(selector);
    const takeFocus = () => returnFocus(find('[aria-modal]') ?? node);
    // Focuses a button of an alert, not the alert itself: otherwise a screen reader would say everything
    // twice.
    const target = last ?? find('[role=alertdialog] [role=button]');
    if (target) returnFocus(target);
    // If the element that had the focus before is hidden by now, the surface itself takes the focus.
    if (!node.contains(document.activeElement)) takeFocus();
    const stop = watchFocus(node, takeFocus);
    return () => {
      stop();
      const { activeElement } = document;
      focused.current = node.contains(activeElement) ? (activeElement as HTMLElement) : null;
    };
  }, [isReachable, isPassable]);

  useLayoutEffect(() => pauseIfCovered(ref.current!, isCovered), [isCovered]);

  useLayoutEffect(() => {
    if (!outside || isMotionReduced()) return;
    ref.current?.animate([outside, {}], {
      duration: SURFACE_TIME,
      easing: 'cubic-bezier(0.33, 1, 0.68, 1)',
      direction: isLeaving ? 'reverse' : 'normal',
      fill: isLeaving ? 'forwards' : 'none',
    });
  }, [isLeaving]);

  return (
    <div
      ref={ref}
      tabIndex={-1}
      data-covered={isCovered || undefined}
      onClickCapture={dropStrayClick}
      style={{
        ...surface,
        ...(!isReachable && unreachable),
        ...(isCovered && covered),
        ...(isPassable && passable),
      }}
    >
      {children}
    </div>
  );
}

const surface: CSSProperties = {
  position: 'fixed',
  inset: 0,
  isolation: 'isolate',
  display: 'flex',
  flexDirection: 'column',
  overflow: 'clip',
  outline: 'none',
};

/**
 * Works around a fault in Chromium: when a surface can be seen and used again, elements in it that have been
 * animated may stay hidden or unusable, because Chromium takes a short cut when it passes such changes on to
 * them. If another inherited property changes as well, Chromium updates them properly. `orphans` is such a
 * property, and only matters for printing.
 */
const unreachable: CSSProperties = { orphans: 3 };

/** Hides a covered surface only after the one on top has finished appearing. */
const covered: CSSProperties = { visibility: 'hidden', transition: `visibility 0s ${SURFACE_TIME}ms` };

const passable: CSSProperties = { pointerEvents: 'none' };
