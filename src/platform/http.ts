interface HttpRequest {
  readonly method: 'GET' | 'POST';
  readonly url: string;
  readonly headers?: Readonly<Record<string, string>>;
  readonly body?: string;
  /** Aborts the request, even while the answer is being received. */
  readonly signal?: AbortSignal;
}

export interface HttpAnswer {
  readonly status: number;
  readonly statusText: string;
  readonly text: string;
  /** The server's time when it answered, in ms since 1970 but in whole seconds; NaN if it is not given. */
  readonly time: number;
}

/** Sends a request. Rejects only if there is no answer: one with an error status counts as an answer, too. */
export async function sendRequest({ url, ...request }: HttpRequest): Promise<HttpAnswer> {
  const response = await fetch(url, request);
  return {
    status: response.status,
    statusText: response.statusText,
    time: Date.parse(response.headers.get('date') ?? ''),
    text: await response.text(),
  };
}

type Answer = Pick<HttpAnswer, 'status' | 'text'>;

/** Sends JSON. Like `sendRequest`, it resolves whatever the status of the answer is. */
export const post = (url: string, body: string, signal: AbortSignal): Promise<Answer> =>
  sendRequest({ method: 'POST', url, headers: { 'content-type': 'application/json' }, body, signal });

/**
 * Sends JSON in two ways: as a normal request and, if the answer takes more than a moment, also over a new
 * WebSocket. The first answer counts. Only rejects if both ways fail.
 *
 * With HTTP/2, all requests of a page share one connection. While a phone sleeps, this connection may die
 * without the browser noticing. Repeating the request doesn't help then, because it takes the same
 * connection. A WebSocket always gets a new one. On the server, `server/rooms/openDoor.ts` answers the
 * message from the WebSocket like a normal request.
 *
 * The server may receive the request twice, so use this only if that does no harm. Abort `signal` once there
 * is an answer, to end the other attempt.
 */
export const postTwoWays = (url: string, body: string, signal: AbortSignal): Promise<Answer> =>
  Promise.any([post(url, body, signal), postBySocket(url.replace(/^http/, 'ws'), body, signal)]);

/**
 * How long to wait for the answer to the normal request before also opening a WebSocket, in ms. Most answers
 * arrive sooner.
 */
const SOCKET_DELAY = 300;

function postBySocket(address: string, body: string, signal: AbortSignal): Promise<Answer> {
  return new Promise((resolve, reject) => {
    const connect = () => {
      const socket = new WebSocket(address);
      socket.onopen = () => socket.send(body);
      socket.onmessage = ({ data }) => resolve(JSON.parse(data));
      socket.onclose = reject;
      signal.addEventListener('abort', () => socket.close());
    };
    const timer = setTimeout(connect, SOCKET_DELAY);
    signal.addEventListener('abort', () => clearTimeout(timer));
  });
}

export function forgetCookie(name: string): void {
  // biome-ignore lint/suspicious/noDocumentCookie: some browsers have no cookie store
  if ('document' in globalThis) document.cookie = `${name}=; Path=/; Max-Age=0`;
}
