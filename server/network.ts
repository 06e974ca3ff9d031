import type { IncomingMessage } from 'node:http';
import { isIPv6 } from 'node:net';

/** The network of whoever asks from where the server runs, and is no proxy. */
export const THIS_MACHINE = '127.0.0.1';

/**
 * The network from which a request comes, as far as limits go: one IPv4 address, or all IPv6 ones with the same first 48 bits, which
 * is the most that providers give to one. A proxy on this machine tells for whom it asks.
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
