import type { IncomingMessage } from 'node:http';
import net from 'node:net';

/** An IPv6 connection has as many addresses as it likes, whose first half is the same. */
function networkOf(address: string) {
  if (!net.isIPv6(address) || address === '::1') return address;
  const [start = '', end] = address.split('::').map((half) => half.split(':').filter(Boolean));
  const zeros = end ? Array(Math.max(0, 8 - start.length - end.length)).fill('0') : [];
  return [...start, ...zeros, ...(end ?? [])].slice(0, 4).join(':');
}

/**
 * Where a request comes from. Each proxy adds who turned to it to the end of a list that anybody may have begun, so
 * only what our own proxies say counts.
 */
export function originOf({ headers, socket }: IncomingMessage, proxies: string[]) {
  const passedOn = String(headers['x-forwarded-for'] ?? '').split(',');
  const way = [...passedOn, socket.remoteAddress ?? ''].map((address) =>
    address.trim().replace(/^::ffff:(?=\d+\.)/, ''),
  );
  const last = way.findLast((address) => address && !proxies.includes(address));
  return networkOf(last ?? way.at(-1) ?? '');
}
