// A server in a process of its own. When asked, it reports how much memory it uses, in MB, and the longest
// time that it was busy without a break since the last report, in ms.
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
