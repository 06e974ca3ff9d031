export interface Size {
  readonly width: number;
  readonly height: number;
}

/** The device is used with fingers, whatever else is connected to it. */
export const isTouchScreen = (): boolean => matchMedia('(pointer: coarse)').matches;

const isTyping = (): boolean =>
  document.activeElement instanceof HTMLElement &&
  document.activeElement.matches('input, textarea, [contenteditable]');

let known: Size = { width: 0, height: 0 };

/** The page's size. An on-screen keyboard covers a part of it, but does not make it smaller. */
export function windowSize(): Size {
  const { clientWidth: width, clientHeight: height } = document.documentElement;
  const isKeyboard = isTouchScreen() && isTyping() && width === known.width && height < known.height;
  if (!isKeyboard) known = { width, height };
  return known;
}

/** Tells that the window was turned or resized. The answer ends it. */
export function onWindowResize(listener: () => void): () => void {
  addEventListener('resize', listener);
  return () => removeEventListener('resize', listener);
}

/** A browser's own bars come and go as well; a keyboard is higher than any of them. */
const MIN_KEYBOARD_HEIGHT = 120;

/** Tells the height of the on-screen keyboard when it is shown, and 0 when it is hidden. The answer ends it. */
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

/** What a notch, round corners or the system's bars take from each side of the window. */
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
  /** In points, 160 to the inch. */
  readonly display: Size;
}

/** Shorter than this, a display is a phone's. A desktop window may be a little lower than a tablet. */
const MIN_TABLET_SIDE = 600;
const MIN_DESKTOP_SIDE = 500;

/** What the app runs on. On a touch screen it fills the display; on a desktop its window is its display. */
export function device(): Device {
  const isTouch = isTouchScreen();
  const display = isTouch ? { width: screen.width, height: screen.height } : windowSize();
  const shortSide = Math.min(display.width, display.height);
  if (isTouch) return { kind: shortSide < MIN_TABLET_SIDE ? 'phone' : 'tablet', display };
  return { kind: shortSide < MIN_DESKTOP_SIDE ? 'phone' : 'desktop', display };
}
