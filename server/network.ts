import type { IncomingMessage } from 'node:http';
import { isIPv6 } from 'node:net';

/**
 * Stands for requests from the server's own machine that no proxy has passed on. Flood protection ignores
 * them.
 */
export const THIS_MACHINE = '127.0.0.1';

/**
 * Returns the network that a request comes from. A network is one IPv4 address, or all IPv6 addresses with
 * the same first 48 bits, because one customer may have that many. If a proxy on this machine has passed the
 * request on, the sender's address is the last one in X-Forwarded-For.
 */
export function readNetwork({ socket, headers }: Pick<IncomingMessage, 'socket' | 'headers'>): string {
  const { remoteAddress = '' } = socket;
  if (!/^(::1$|(::ffff:)?127\.)/.test(remoteAddress)) return toNetwork(remoteAddress);
  const client = String(headers['x-forwarded-for'] ?? '')
    .split(',')
    .at(-1)!
    .trim();
  return client ? toNetwork(client) : THIS_MACHINE;
}

function toNetwork(address: string): string {
  if (!isIPv6(address)) return address;
  const [, ipv4] = /^::ffff:([\d.]+)$/i.exec(address) ?? [];
  if (ipv4) return ipv4;
  const [start, end] = address.split('::').map((part) => (part ? part.split(':') : []));
  const zeros = end ? Array(8 - start!.length - end.length).fill('0') : [];
  const network = [...start!, ...zeros, ...(end ?? [])].slice(0, 3);
  return `${network.map((group) => Number.parseInt(group, 16).toString(16)).join(':')}::`;
}
