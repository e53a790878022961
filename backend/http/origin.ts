import type { IncomingMessage } from 'node:http';
import net from 'node:net';

/** An IPv6 connection has as many addresses as it likes, whose first half is the same. */
function networkOf(address: string) {
  if (!net.isIPv6(address) || address === '::1') return address;
  const [start = '', end] = address.split('::').map((half) => half.split(':').filter(Boolean));
  const zeros = end ? Array(Math.max(0, 8 - start.length - end.length)).fill('0') : [];
  return [...start, ...zeros, ...(end ?? [])].slice(0, 4).join(':');
}

/** Addresses that nobody on the internet has. */
const INSIDE = /^(10|192\.168|172\.(1[6-9]|2\d|3[01]))\.|^f[cd]/;

/** The address of what seems to be a proxy of ours that the settings don't name, so that all its visitors look like one. */
export function unnamedProxy({ headers, socket }: IncomingMessage, proxies: string[]) {
  const address = plain(socket.remoteAddress ?? '');
  const isNamed = proxies.includes(address) || !headers['x-forwarded-for'];
  return isNamed || !INSIDE.test(address) ? null : address;
}

/** An IPv4 address that comes in the form of an IPv6 one. */
function plain(address: string) {
  return address.trim().replace(/^::ffff:(?=\d+\.)/, '');
}

/**
 * Where a request comes from. Each proxy adds who turned to it to the end of a list that anybody may have begun, so
 * only what our own proxies say counts.
 */
export function originOf({ headers, socket }: IncomingMessage, proxies: string[]) {
  const passedOn = String(headers['x-forwarded-for'] ?? '').split(',');
  const way = [...passedOn, socket.remoteAddress ?? ''].map(plain);
  const last = way.findLast((address) => address && !proxies.includes(address));
  return networkOf(last ?? way.at(-1) ?? '');
}
