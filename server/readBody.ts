import type { IncomingMessage } from 'node:http';
import { AppError } from '../src/core/utils/AppError';
import { networkOf, readAddress } from './http';
import * as limits from './limits';
import { takeTurn } from './takeTurn';

/** What has come of a body so far. */
interface Arrival {
  readonly request: IncomingMessage;
  readonly network: string;
  pieces: Buffer[];
  /** What it holds of the memory, in bytes. */
  weight: number;
}

/** Each piece takes so many bytes besides its content. Somebody may send them one by one. */
const PIECE = 200;

const arrivals = new Set<Arrival>();
let sum = 0;

/** The body of a request when there is time for it, which is refused when it has more than `most` bytes. */
export async function readBody(request: IncomingMessage, most = limits.BODY): Promise<Buffer> {
  const arrival: Arrival = { request, network: networkOf(readAddress(request)), pieces: [], weight: 0 };
  arrivals.add(arrival);
  try {
    let size = 0;
    // An early end of the loop cuts the connection, and the sender would miss the answer.
    for await (const piece of request as AsyncIterable<Buffer>) {
      size += piece.length;
      if (size <= most) {
        arrival.pieces.push(piece);
        weigh(arrival, arrival.weight + piece.length + PIECE);
        if (sum > limits.UNFINISHED_BODIES) makeRoom();
      } else {
        forget(arrival);
        if (size > 4 * limits.REPORT_BODY) break;
      }
    }
    if (size > most) throw new AppError(413, 'The request is too large');
    await takeTurn(request);
    const body = Buffer.concat(arrival.pieces);
    // Others may have needed the room meanwhile.
    if (body.length < size) throw new AppError(503, 'Service Unavailable');
    return body;
  } catch (error) {
    throw error instanceof AppError ? error : new AppError(408, 'The request has broken off');
  } finally {
    forget(arrival);
    arrivals.delete(arrival);
  }
}

function weigh(arrival: Arrival, weight: number): void {
  sum += weight - arrival.weight;
  arrival.weight = weight;
}

function forget(arrival: Arrival): void {
  arrival.pieces = [];
  weigh(arrival, 0);
}

/** There is too much on its way: the largest body ends of whoever sends most. */
function makeRoom(): void {
  const sums = new Map<string, number>();
  for (const { network, weight } of arrivals) sums.set(network, (sums.get(network) ?? 0) + weight);
  const [most] = [...sums].reduce((a, b) => (b[1] > a[1] ? b : a));
  const own = [...arrivals].filter(({ network }) => network === most);
  const largest = own.reduce((a, b) => (b.weight > a.weight ? b : a));
  forget(largest);
  largest.request.destroy();
}
