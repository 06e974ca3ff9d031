import { PassThrough } from 'node:stream';
import { expect, test } from 'vitest';
import { delay } from '../src/core/utils/PromiseUtils';
import { monotonicNow } from '../src/platform/clock';
import { ReadingTime } from './ReadingTime';

test('homes that send without end leave others half of the time, however many they are, and lose nothing', async () => {
  const reading = new ReadingTime();
  let sent = 0;
  let read = 0;
  let isOver = false;
  for (let home = 0; home < 10; home++) {
    const line = new PassThrough({ highWaterMark: 1 });
    line.on('data', () => {
      for (const begin = monotonicNow(); monotonicNow() < begin + 5; );
      read++;
    });
    reading.measure(line, `192.0.2.${home}`);
    const send = () => {
      if (isOver) return;
      sent++;
      line.write('x', () => setImmediate(send));
    };
    send();
  }
  await delay(2000);
  expect(5 * read).toBeLessThan(1200);
  isOver = true;
  await expect.poll(() => read, { timeout: 5000 }).toBe(sent);
}, 10_000);
