import type { IncomingMessage } from 'node:http';
import { AppError } from '../src/core/utils/AppError';
import { readAddress } from './http';
import * as limits from './limits';

/** What has come of a body so far. */
interface Arrival {
  readonly request: IncomingMessage;
  readonly address: string;
  /** Larger than what it holds: it doubles, and many small pieces take no more room than a large one. */
  bytes: Buffer;
}

const arrivals = new Set<Arrival>();

/** The body of a request, which is refused when it has more than `most` bytes. */
export async function readBody(request: IncomingMessage, most = limits.BODY): Promise<Buffer> {
  const arrival: Arrival = { request, address: readAddress(request), bytes: Buffer.alloc(0) };
  arrivals.add(arrival);
  try {
    let size = 0;
    // An early end of the loop cuts the connection, and the sender would miss the answer.
    for await (const chunk of request as AsyncIterable<Buffer>) {
      const start = size;
      size += chunk.length;
      if (size > most) {
        arrival.bytes = Buffer.alloc(0);
        if (size > 4 * limits.REPORT_BODY) break;
        continue;
      }
      if (size > arrival.bytes.length) {
        const larger = Buffer.allocUnsafe(Math.min(2 * size, most));
        arrival.bytes.copy(larger, 0, 0, start);
        arrival.bytes = larger;
        makeRoom();
      }
      chunk.copy(arrival.bytes, start);
    }
    if (size > most) throw new AppError(413, 'The request is too large');
    return arrival.bytes.subarray(0, size);
  } catch (error) {
    throw error instanceof AppError ? error : new AppError(408, 'The request has broken off');
  } finally {
    arrivals.delete(arrival);
  }
}

/** When there is too much on its way, the largest body ends of whoever sends most. */
function makeRoom(): void {
  const sums = new Map<string, number>();
  let sum = 0;
  for (const { address, bytes } of arrivals) {
    sums.set(address, (sums.get(address) ?? 0) + bytes.length);
    sum += bytes.length;
  }
  if (sum <= limits.UNFINISHED_BODIES) return;
  const [most] = [...sums].reduce((a, b) => (b[1] > a[1] ? b : a));
  const own = [...arrivals].filter(({ address }) => address === most);
  const largest = own.reduce((a, b) => (b.bytes.length > a.bytes.length ? b : a));
  arrivals.delete(largest);
  largest.request.destroy();
}
