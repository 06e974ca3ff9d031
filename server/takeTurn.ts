import { AppError } from '../src/core/utils/AppError';
import { delay } from '../src/core/utils/PromiseUtils';
import { monotonicNow } from '../src/platform/clock';
import { Allowance } from './Allowance';
import { networkOf, THIS_MACHINE } from './http';
import * as limits from './limits';
import { Turns } from './Turns';

interface Request {
  readonly network: string;
  go(): void;
  refuse(error: AppError): void;
}

/** So long are requests worked off at a stretch, in ms, unless one of them takes longer. */
const STRETCH = 5;

const work = new Allowance(limits.WORK);
const waiting = new Turns<Request>();
let isBusy = false;

/**
 * Done when the server has time for a request of this address. Thousands may come at once: whose network has cost the server
 * least comes first, and the games have as much time as all of them.
 */
export function takeTurn(address: string): Promise<void> {
  const network = networkOf(address);
  return new Promise((go, refuse) => {
    waiting.add(network, { network, go, refuse });
    if (!isBusy) void workOff();
  });
}

async function workOff(): Promise<void> {
  isBusy = true;
  while (!waiting.isEmpty) {
    const begin = monotonicNow();
    let now = begin;
    while (now < begin + STRETCH && !waiting.isEmpty) {
      const { network, go, refuse } = waiting.take(work.sumOf)!;
      if (network === THIS_MACHINE || work.take(network, 0)) go();
      else refuse(new AppError(429, 'Too Many Requests'));
      // Behind all that the request does without waiting for something.
      await new Promise<void>((resolve) => process.nextTick(resolve));
      const last = now;
      now = monotonicNow();
      work.take(network, now - last);
    }
    await delay(now - begin);
  }
  isBusy = false;
}
