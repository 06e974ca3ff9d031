// A server in a process of its own, which tells how many megabytes it holds.
import '../../server/index';

process.on('message', () => {
  globalThis.gc!();
  const { heapUsed, external } = process.memoryUsage();
  process.send!((heapUsed + external) / 2 ** 20);
});
