import type { IncomingMessage, ServerResponse } from 'node:http';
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
export function limitBody(request: IncomingMessage): void {
  let size = 0;
  request.on('data', (chunk: Buffer) => {
    size += chunk.length;
    if (size > MAX_BODY) request.destroy();
  });
}

export function readCookie(request: IncomingMessage, name: string): string | undefined {
  const cookies = (request.headers.cookie ?? '').split(';').map((cookie) => cookie.trim());
  return cookies.find((cookie) => cookie.startsWith(`${name}=`))?.slice(name.length + 1) || undefined;
}

export function send(
  response: ServerResponse,
  type: string,
  content: string | Buffer,
  { status = 200, ...headers }: { status?: number; [header: string]: string | number | undefined } = {},
): void {
  const named = Object.fromEntries(Object.entries(headers).filter(([, value]) => value !== undefined));
  response.writeHead(status, {
    'content-type': type,
    'content-length': Buffer.byteLength(content),
    'x-content-type-options': 'nosniff',
    'cache-control': 'no-store',
    ...(named as Record<string, string>),
  });
  response.end(response.req.method === 'HEAD' ? undefined : content);
}

export const PLAIN = 'text/plain; charset=utf-8';
export const JSON_TYPE = 'application/json';
export const HTML = 'text/html; charset=utf-8';
