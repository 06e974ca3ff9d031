import { monotonicNow } from '../../platform/clock';
import { onNextFrame } from '../../platform/nextFrame';

const DEBOUNCE_INTERVAL = 400;

// One for all buttons: a press of any of them closes the others for a moment too.
let lastCallTime = Number.NEGATIVE_INFINITY;
let isExecuting = false;

/** A callback that drops a call within `interval` ms of the last press of any debounced button. */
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

/** Runs the callback with the given frame from now; timers take over where no frame is drawn. */
export function defer(callback: () => void, frames = 1): void {
  onNextFrame(() => (frames > 1 ? defer(callback, frames - 1) : callback()));
}

export function noop(): void {}
