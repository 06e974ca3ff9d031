import type { IncomingMessage, ServerResponse } from 'node:http';
import { isIPv6 } from 'node:net';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';

/** Answers a request, or tells that it is meant for somebody else. */
export type Handler = (request: IncomingMessage, response: ServerResponse, path: string) => Promise<boolean>;

export function readCookie(request: IncomingMessage, name: string): string | undefined {
  const cookies = (request.headers.cookie ?? '').split(';').map((cookie) => cookie.trim());
  return cookies.find((cookie) => cookie.startsWith(`${name}=`))?.slice(name.length + 1) || undefined;
}

/** The address of whoever asks from where the server runs, and is no proxy. */
export const THIS_MACHINE = '127.0.0.1';

/**
 * Where a request comes from, as far as limits go: a home has one IPv4 address, or all that begin with the same half of an
 * IPv6 one. A proxy on this machine tells for whom it asks.
 */
export function readAddress({ socket, headers }: Pick<IncomingMessage, 'socket' | 'headers'>): string {
  const { remoteAddress = '' } = socket;
  if (!/^(::1$|(::ffff:)?127\.)/.test(remoteAddress)) return toHome(remoteAddress);
  const client = String(headers['x-forwarded-for'] ?? '')
    .split(',')
    .at(-1)!
    .trim();
  return client ? toHome(client) : THIS_MACHINE;
}

function toHome(address: string): string {
  if (!isIPv6(address)) return address;
  const [, ipv4] = /^::ffff:([\d.]+)$/i.exec(address) ?? [];
  if (ipv4) return ipv4;
  const [start, end] = address.split('::').map((part) => (part ? part.split(':') : []));
  const zeros = end ? Array(8 - start!.length - end.length).fill('0') : [];
  const half = [...start!, ...zeros, ...(end ?? [])].slice(0, 4);
  return `${half.map((group) => Number.parseInt(group, 16).toString(16)).join(':')}::`;
}

/**
 * What an address shares with all others that one home may have: of those that `readAddress` tells apart providers give it 256
 * or even 65,536. For what would be too much if each of them took its share.
 */
export const networkOf = (address: string): string => address.split(':', 3).join(':');

export const readLanguage = (request: IncomingMessage): 'en' | 'ru' =>
  request.headers['accept-language']?.trim().toLowerCase().startsWith('ru') ? 'ru' : 'en';

interface Extras {
  readonly status?: number;
  readonly headers?: Readonly<Record<string, string>>;
}

/** Whether an answer is worth packing, and can be unpacked by who asks. */
export const canPack = (
  request: IncomingMessage,
  packing: 'br' | 'gzip',
  type: string,
  length: number,
): boolean =>
  length > 1000 &&
  PACKABLE.test(type) &&
  String(request.headers['accept-encoding'])
    .split(/[,;\s]+/)
    .includes(packing);

/** Sends an answer, a longer text compressed unless its headers say that it is so already. */
export async function send(
  response: ServerResponse,
  type: string,
  content: string | Uint8Array,
  { status = 200, headers }: Extras = {},
): Promise<void> {
  const { req } = response;
  const isPacked = !headers?.['content-encoding'] && canPack(req, 'gzip', type, content.length);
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
