import { monotonicNow } from '../../platform/clock';
import { onNextFrame } from '../../platform/nextFrame';

/** How long a press blocks all debounced buttons, in ms. */
const DEBOUNCE_INTERVAL = 400;

// All buttons share these variables: a press of one also blocks the others for a moment.
let lastCallTime = Number.NEGATIVE_INFINITY;
let isExecuting = false;

/** Returns a callback that ignores a press if any debounced button has reacted in the last `interval` ms. */
export function debounce(callback: () => void, interval = DEBOUNCE_INTERVAL): () => void {
  if (interval <= 0) return callback;
  return () => {
    if (isExecuting) {
      console.log('Function was wrapped in debounce() more than once, this is acceptable but undesirable');
      callback();
      return;
    }
    const now = monotonicNow();
    if (now - lastCallTime < interval) return;
    lastCallTime = now;
    isExecuting = true;
    try {
      callback();
    } finally {
      isExecuting = false;
    }
  };
}

/** Runs the callback `frames` frames from now, or after a short time if no frames are drawn (hidden tab). */
export function defer(callback: () => void, frames = 1): void {
  onNextFrame(() => (frames > 1 ? defer(callback, frames - 1) : callback()));
}

export function noop(): void {}
