/** How long a frame may take before a timer does its work: a hidden tab draws none. */
const MAX_FRAME_TIME = 100;

/** Runs the task when the next frame is drawn, or soon after when none is. */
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
