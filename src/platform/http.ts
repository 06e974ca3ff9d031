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

export function forgetCookie(name: string): void {
  // biome-ignore lint/suspicious/noDocumentCookie: not every browser has the cookie store, and it answers later
  if ('document' in globalThis) document.cookie = `${name}=; Path=/; Max-Age=0`;
}
