import { type CSSProperties, type MouseEvent, type ReactNode, useLayoutEffect, useRef } from 'react';
import { pauseIfCovered } from './animation';
import { returnFocus, watchFocus } from './focus';
import { isMotionReduced } from './motion';
import { isKeyPress } from './touch';

/** How long a surface takes to come or go, in ms. */
export const SURFACE_TIME = 200;

/** Two clicks so near in time and place are one double click, in ms and points. */
const DOUBLE_CLICK = { time: 400, distance: 16 };

let lastClick = { surface: null as EventTarget | null, time: 0, x: 0, y: 0 };

/** Whoever clicks twice has not seen yet what the first click has brought under the pointer. */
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
  /** Touch, keyboard and screen reader find it. */
  readonly isReachable: boolean;
  /** Something covers the whole of it. */
  readonly isCovered: boolean;
  readonly isPassable: boolean;
  readonly isLeaving: boolean;
  /** Where it comes from and goes to, if it moves. */
  readonly outside?: Keyframe | undefined;
}

/** A part of the page that fills the window and can be put out of reach without being taken down. */
export function Surface(props: SurfaceProps) {
  const { children, isReachable, isCovered, isPassable, isLeaving, outside } = props;
  const ref = useRef<HTMLDivElement>(null);
  const focused = useRef<HTMLElement>(null);

  useLayoutEffect(() => {
    const node = ref.current!;
    const { activeElement: wanted } = document;
    // A field of a new surface has asked for it.
    if (wanted !== node && node.contains(wanted)) focused.current = wanted as HTMLElement;
    node.inert = !isReachable;
    if (!isReachable || isPassable) return;
    const last = focused.current?.isConnected ? focused.current : null;
    const find = (selector: string) => node.querySelector<HTMLElement>(selector);
    const takeFocus = () => returnFocus(find('[aria-modal]') ?? node);
    // On an alert itself a screen reader would say everything twice.
    const target = last ?? find('[role=alertdialog] [role=button]');
    if (target) returnFocus(target);
    // What had it before may be out of sight by now.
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
 * Chromium hands down by a short cut what hides a view or puts it out of reach, and may leave there for good what has
 * been animated. It takes the long way where another inherited property changes too; this one is for print alone.
 */
const unreachable: CSSProperties = { orphans: 3 };

/** It stays in sight until what covers it has come. */
const covered: CSSProperties = { visibility: 'hidden', transition: `visibility 0s ${SURFACE_TIME}ms` };

const passable: CSSProperties = { pointerEvents: 'none' };
