/**
 * Runs a task when the current event and all its promise continuations are over. Unlike a frame or a timer
 * it does not wait in a hidden tab.
 */
export const afterStep: (task: () => void) => void =
  typeof setImmediate === 'function' ? (task) => void setImmediate(task) : byMessage();

function byMessage(): (task: () => void) => void {
  const waiting: (() => void)[] = [];
  const { port1, port2 } = new MessageChannel();
  port1.onmessage = () => waiting.shift()?.();
  return (task) => {
    waiting.push(task);
    port2.postMessage(null);
  };
}
