// A server in a process of its own. When asked, it reports how much memory it uses, in MB, and for how long
// it has been busy without a break at most since the last time, in ms.
import { monitorEventLoopDelay } from 'node:perf_hooks';
import '../../server/index';

const delays = monitorEventLoopDelay();
delays.enable();

process.on('message', () => {
  const standstill = delays.max / 1e6;
  globalThis.gc!();
  const { heapUsed, external } = process.memoryUsage();
  process.send!({ memory: (heapUsed + external) / 2 ** 20, standstill });
  setImmediate(() => delays.reset());
});
