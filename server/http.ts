import type { IncomingMessage, ServerResponse } from 'node:http';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';
import { AppError } from '../src/core/utils/AppError';

/** Answers a request, or tells that it is meant for somebody else. */
export type Handler = (request: IncomingMessage, response: ServerResponse, path: string) => Promise<boolean>;

const MAX_BODY = 2 * 1024 * 1024;

export async function readBody(request: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = [];
  let size = 0;
  // An early end of the loop cuts the connection, and the sender would miss the answer.
  for await (const chunk of request as AsyncIterable<Buffer>) {
    size += chunk.length;
    if (size <= MAX_BODY) chunks.push(chunk);
    else if (size > 4 * MAX_BODY) break;
  }
  if (size > MAX_BODY) throw new AppError(413, 'The request is too large');
  return Buffer.concat(chunks);
}

/** For whoever reads the body without a limit of their own. */
export function limitBody(request: IncomingMessage, most: number): void {
  let size = 0;
  request.on('data', (chunk: Buffer) => {
    size += chunk.length;
    if (size > most) request.destroy();
  });
}

export function readCookie(request: IncomingMessage, name: string): string | undefined {
  const cookies = (request.headers.cookie ?? '').split(';').map((cookie) => cookie.trim());
  return cookies.find((cookie) => cookie.startsWith(`${name}=`))?.slice(name.length + 1) || undefined;
}

/** Where a request comes from. A proxy on this machine tells for whom it asks. */
export function readAddress({ socket, headers }: IncomingMessage): string {
  const { remoteAddress = '' } = socket;
  const isProxy = /^(::1$|(::ffff:)?127\.)/.test(remoteAddress);
  const client =
    isProxy &&
    String(headers['x-forwarded-for'] ?? '')
      .split(',')
      .at(-1)!
      .trim();
  return client || remoteAddress;
}

export const readLanguage = (request: IncomingMessage): 'en' | 'ru' =>
  request.headers['accept-language']?.trim().toLowerCase().startsWith('ru') ? 'ru' : 'en';

interface Extras {
  readonly status?: number;
  readonly headers?: Readonly<Record<string, string>>;
}

/** Sends an answer, a longer text compressed. */
export async function send(
  response: ServerResponse,
  type: string,
  content: string | Uint8Array,
  { status = 200, headers }: Extras = {},
): Promise<void> {
  const { req } = response;
  const isPacked =
    content.length > 1000 && PACKABLE.test(type) && /\bgzip\b/.test(String(req.headers['accept-encoding']));
  const body = isPacked ? await pack(content) : content;
  response.writeHead(status, {
    'content-type': type,
    'content-length': Buffer.byteLength(body),
    'x-content-type-options': 'nosniff',
    'cache-control': 'no-store',
    ...(isPacked && { 'content-encoding': 'gzip', vary: 'accept-encoding' }),
    ...headers,
  });
  response.end(req.method === 'HEAD' ? undefined : body);
}

const pack = promisify(gzip) as (content: string | Uint8Array) => Promise<Buffer>;
const PACKABLE = /^text|json|javascript|svg/;

export const PLAIN = 'text/plain; charset=utf-8';
export const JSON_TYPE = 'application/json';
export const HTML = 'text/html; charset=utf-8';
