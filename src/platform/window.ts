export interface Size {
  readonly width: number;
  readonly height: number;
}

/** Whether the device is mainly used by touch, even if a mouse is connected. */
export const isTouchScreen = (): boolean => matchMedia('(pointer: coarse)').matches;

const isTyping = (): boolean =>
  document.activeElement instanceof HTMLElement &&
  document.activeElement.matches('input, textarea, [contenteditable]');

let known: Size = { width: 0, height: 0 };

/** The size of the page. It stays the same while an on-screen keyboard covers a part of it. */
export function windowSize(): Size {
  const { clientWidth: width, clientHeight: height } = document.documentElement;
  const isKeyboard = isTouchScreen() && isTyping() && width === known.width && height < known.height;
  if (!isKeyboard) known = { width, height };
  return known;
}

/**
 * Calls `listener` when the window is resized or the device is turned. Returns a function that removes the
 * listener.
 */
export function onWindowResize(listener: () => void): () => void {
  addEventListener('resize', listener);
  return () => removeEventListener('resize', listener);
}

/**
 * Smaller changes of the visible height, in points, come from the browser's own bars and not from a keyboard.
 */
const MIN_KEYBOARD_HEIGHT = 120;

/**
 * Calls `listener` with the height of the on-screen keyboard when it appears, and with 0 when it disappears.
 * Returns a function that removes the listener.
 */
export function onKeyboard(listener: (height: number) => void): () => void {
  const viewport = window.visualViewport;
  if (!viewport) return () => {};
  let last = 0;
  const measure = () => {
    const covered = Math.round(windowSize().height - viewport.height * viewport.scale);
    const height = isTyping() && covered >= MIN_KEYBOARD_HEIGHT ? covered : 0;
    if (height !== last) listener((last = height));
  };
  viewport.addEventListener('resize', measure);
  return () => viewport.removeEventListener('resize', measure);
}

export interface SafeAreaInsets {
  readonly safeAreaInsetsTop: number;
  readonly safeAreaInsetsBottom: number;
  readonly safeAreaInsetsLeft: number;
  readonly safeAreaInsetsRight: number;
}

/** How much of each side of the window is covered by a notch, round corners or system bars, in points. */
export function safeAreaInsets(): SafeAreaInsets {
  const probe = document.createElement('div');
  for (const side of ['top', 'bottom', 'left', 'right']) {
    probe.style.setProperty(`padding-${side}`, `env(safe-area-inset-${side}, 0px)`);
  }
  document.body.append(probe);
  const { paddingTop, paddingBottom, paddingLeft, paddingRight } = getComputedStyle(probe);
  probe.remove();
  const points = (length: string) => Number.parseFloat(length) || 0;
  return {
    safeAreaInsetsTop: points(paddingTop),
    safeAreaInsetsBottom: points(paddingBottom),
    safeAreaInsetsLeft: points(paddingLeft),
    safeAreaInsetsRight: points(paddingRight),
  };
}

type DeviceKind = 'phone' | 'tablet' | 'desktop';

export interface Device {
  readonly kind: DeviceKind;
  /** The size in points. On phones and tablets, a point is about 1/160 inch. */
  readonly display: Size;
}

/** If the shorter side of the display has fewer points than this, it counts as a phone. */
const MIN_TABLET_SIDE = 600;
const MIN_DESKTOP_SIDE = 500;

/** The kind of device and the size of its display. On a desktop, the window counts as the display. */
export function device(): Device {
  const isTouch = isTouchScreen();
  const display = isTouch ? { width: screen.width, height: screen.height } : windowSize();
  const shortSide = Math.min(display.width, display.height);
  if (isTouch) return { kind: shortSide < MIN_TABLET_SIDE ? 'phone' : 'tablet', display };
  return { kind: shortSide < MIN_DESKTOP_SIDE ? 'phone' : 'desktop', display };
}
