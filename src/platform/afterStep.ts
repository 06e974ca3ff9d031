// JavaScript handles one event after the other: a tap, a timer, a message. All promise continuations that an
// event causes run before the next event begins. `afterStep` puts a task behind them by making it an event of
// its own, so that it sees the final result of everything that the current event has started.
//
// `setTimeout(task, 0)` would do the same, but browsers delay timers in hidden tabs by a second or more. They
// don't delay messages, so in the browser, the page posts itself a message for each task. Node has
// `setImmediate` for this.

/**
 * Runs a task after the current event and all its promise continuations. Tasks run in the order of the calls.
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
