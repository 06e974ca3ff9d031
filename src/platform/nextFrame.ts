/** How long to wait for the next frame, in ms. A hidden tab draws none. */
const MAX_FRAME_TIME = 100;

/** Runs a task before the next frame is drawn, or after a short time if there is none. */
export function onNextFrame(task: () => void): void {
  if (typeof requestAnimationFrame !== 'function') {
    setTimeout(task, 0);
    return;
  }
  const frame = requestAnimationFrame(() => {
    clearTimeout(timer);
    task();
  });
  const timer = setTimeout(() => {
    cancelAnimationFrame(frame);
    task();
  }, MAX_FRAME_TIME);
}
