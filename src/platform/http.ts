interface HttpRequest {
  readonly method: 'GET' | 'POST';
  readonly url: string;
  readonly headers?: Readonly<Record<string, string>>;
  /** Sent along as a cookie, which the host of the page alone gets to see. */
  readonly session?: SessionCookie;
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

interface SessionCookie {
  readonly name: string;
  readonly value: string;
}

/** Rejects when no answer comes. Any status is an answer. */
export async function sendRequest({ session, headers, ...request }: HttpRequest): Promise<HttpAnswer> {
  const isPage = 'document' in globalThis;
  // A page may not write this header; the browser makes it of the cookies that are set.
  if (session && isPage) setCookie(session);
  const cookie = session && !isPage && { cookie: `${session.name}=${session.value}` };
  const response = await fetch(request.url, { ...request, headers: { ...headers, ...cookie } });
  return {
    status: response.status,
    statusText: response.statusText,
    time: Date.parse(response.headers.get('date') ?? ''),
    text: await response.text(),
  };
}

/** An empty value removes the cookie. */
export function setCookie({ name, value }: SessionCookie): void {
  if (!('document' in globalThis)) return;
  const security = location.protocol === 'https:' ? '; Secure' : '';
  const end = value ? '' : '; Max-Age=0';
  // biome-ignore lint/suspicious/noDocumentCookie: not every browser has the cookie store, and it answers later
  document.cookie = `${name}=${value}; Path=/; SameSite=Strict${security}${end}`;
}
