/*
 * Checks in which order `SolverPool` hands out positions and what an aborted signal does to them.
 * The solvers from `createPool` hold their answers back in `running`, so a test sees what is being
 * solved and decides when it ends.
 */
import { expect, test } from 'vitest';
import { SolverPool, type SolverUnit } from './SolverPool';

/** Creates a pool whose solvers only finish when the test says so. */
function createPool(size: number) {
  const running = new Map<string, () => void>();
  const pool = new SolverPool((): SolverUnit => {
    let stop = () => {};
    return {
      solve: (text) =>
        new Promise((resolve, reject) => {
          running.set(text, () => resolve(`${text} solved`));
          stop = () => reject(new Error('Stopped'));
        }).finally(() => running.delete(text)) as Promise<string>,
      stop: () => stop(),
    };
  }, size);
  return {
    pool,
    running: () => [...running.keys()].join(''),
    finish: (text: string) => running.get(text)!(),
  };
}

test('positions in the background wait for all others, and both kinds keep their order', async () => {
  const { pool, running, finish } = createPool(2);
  const ask = (text: string, background = false) => pool.solve(text, { background });
  const first = ask('a', true);
  for (const text of ['b', 'c']) void ask(text, true);
  for (const text of ['d', 'e']) void ask(text);
  expect(running()).toBe('ab');
  // After `a`, the free solver goes to `d`, although `c` has waited longer. `c` only starts once
  // `d` and `e` are done.
  for (const [done, then] of [
    ['a', 'bd'],
    ['d', 'be'],
    ['e', 'bc'],
  ] as const) {
    finish(done);
    await expect.poll(() => running()).toBe(then);
  }
  expect(await first).toBe('a solved');
});

test('aborting the signal abandons its positions and frees the solver', async () => {
  const { pool, running } = createPool(1);
  const controller = new AbortController();
  const abandoned = ['a', 'b'].map((text) => pool.solve(text, { signal: controller.signal }));
  void pool.solve('c');
  controller.abort();
  // `a` is being solved and `b` still waits, but both must fail with the signal's own reason, not
  // with the `Stopped` error of the solver.
  for (const answer of abandoned) await expect(answer).rejects.toBe(controller.signal.reason);
  await expect.poll(() => running()).toBe('c');
});
