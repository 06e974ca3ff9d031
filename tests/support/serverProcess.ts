// A server in a process of its own, which tells how many megabytes it holds, and for how many ms it has stood still at most.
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
