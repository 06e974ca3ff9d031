import type { IncomingMessage } from 'node:http';
import { setImmediate } from 'node:timers/promises';
import { dataRoutes } from '../src/common/data/dataRoutes';
import { AppError } from '../src/core/utils/AppError';
import { delay } from '../src/core/utils/PromiseUtils';
import { monotonicNow } from '../src/platform/clock';
import { Allowance } from './Allowance';
import { networkOf, readAddress, THIS_MACHINE } from './http';
import * as limits from './limits';
import { Turns } from './Turns';

interface Waiting {
  readonly network: string;
  readonly path: string;
  go(): void;
  refuse(error: AppError): void;
}

/** So long are requests worked off at a stretch, in ms, unless one of them takes longer. */
const STRETCH = 5;

/** What takes less, in ms, is soon done for a whole queue: somebody who asks for it without end keeps out nobody beside him. */
const CHEAP = 1;

/** Tells what is asked for; what follows may be anything. */
const PATH_LENGTH = 30;

/** How the addresses begin for which apps ask. What follows may be anything, and so may all others: they count as one. */
const KINDS = [
  ...Object.entries(dataRoutes).flatMap(([name, operations]) =>
    Object.keys(operations).map((operation) => `/${name}/${operation}`),
  ),
  ...['joinOrCreate', 'create', 'joinById'].map((way) => `/game/matchmake/${way}/`),
  ...['game', 'config', 'assets', 'avatars', 'join', 'reset', 'reports', 'errors'].map((name) => `/${name}/`),
];

const kindOf = (url: string): string => KINDS.find((kind) => url.startsWith(kind)) ?? '';

/** Of each network, and of each path for which it asks. */
const work = new Allowance(limits.WORK);

/** By network. The kinds take turns: who is behind the same address as somebody that asks without end gets other things. */
const waiting = new Map<string, Turns<Waiting>>();
let isBusy = false;

/** So long, in ms, do requests wait at most for all who knock to be let in. */
const ENTRY = 50;

let arrivals = 0;

/** To be called with each new connection. */
export const countArrival = (): void => void arrivals++;

/**
 * Done when the server has time for a request. Thousands may come at once: the network that has cost the server least comes
 * first, and the games have as much time as all of them.
 */
export function takeTurn(request: Pick<IncomingMessage, 'socket' | 'headers' | 'url'>): Promise<void> {
  const network = networkOf(readAddress(request));
  const path = `${network} ${request.url!.split('?', 1)[0]!.slice(0, PATH_LENGTH)}`;
  const turns = waiting.get(network) ?? new Turns();
  waiting.set(network, turns);
  return new Promise((go, refuse) => {
    turns.add(kindOf(request.url!), { network, path, go, refuse });
    if (!isBusy) void workOff();
  });
}

function takeNext(): Waiting {
  const [network, turns] = [...waiting].reduce((a, b) => (work.sumOf(b[0]) < work.sumOf(a[0]) ? b : a));
  const next = turns.take()!;
  if (turns.isEmpty) waiting.delete(network);
  return next;
}

async function workOff(): Promise<void> {
  isBusy = true;
  while (waiting.size > 0) {
    const begin = monotonicNow();
    let now = begin;
    while (now < begin + STRETCH && waiting.size > 0) {
      const { network, path, go, refuse } = takeNext();
      if (network === THIS_MACHINE || work.take(path, 0)) go();
      else refuse(new AppError(429, 'Too Many Requests'));
      // Behind all that the request does without waiting for something.
      await new Promise<void>((resolve) => process.nextTick(resolve));
      const last = now;
      now = monotonicNow();
      work.take(network, now - last);
      if (now - last > CHEAP) work.take(path, now - last);
    }
    await delay(now - begin);
    await letAllIn();
  }
  isBusy = false;
}

/**
 * The system lets in one connection each time that the process has looked at everything else. A proxy makes a new one for most
 * requests of somebody who asks without end, and in the queue before the door nobody comes first.
 */
async function letAllIn(): Promise<void> {
  const end = monotonicNow() + ENTRY;
  for (let known: number | undefined; known !== arrivals && monotonicNow() < end; ) {
    known = arrivals;
    await setImmediate();
  }
}
