interface HttpRequest {
  readonly method: 'GET' | 'POST';
  readonly url: string;
  readonly headers?: Readonly<Record<string, string>>;
  readonly body?: string;
  /** Calls it off, also while the answer comes. */
  readonly signal?: AbortSignal;
}

export interface HttpAnswer {
  readonly status: number;
  readonly statusText: string;
  readonly text: string;
  /** When it was given, to the second, in ms since 1970; not a number where the server does not tell. */
  readonly time: number;
}

/** Rejects when no answer comes. Any status is an answer. */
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

/** Rejects when no answer comes. Any status is an answer. */
export const post = (url: string, body: string, signal: AbortSignal): Promise<Answer> =>
  sendRequest({ method: 'POST', url, headers: { 'content-type': 'application/json' }, body, signal });

/**
 * The same by a request and by a connection of its own: over HTTP/2 all requests share one, which may have died in silence. Only for
 * what may arrive twice.
 */
export const postTwoWays = (url: string, body: string, signal: AbortSignal): Promise<Answer> =>
  Promise.any([post(url, body, signal), postBySocket(url.replace(/^http/, 'ws'), body, signal)]);

/** Most requests are answered sooner, in ms. */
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
  // biome-ignore lint/suspicious/noDocumentCookie: not every browser has the cookie store, and it answers later
  if ('document' in globalThis) document.cookie = `${name}=; Path=/; Max-Age=0`;
}
