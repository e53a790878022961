import type { IncomingMessage } from 'node:http';
import net from 'node:net';
import { OperatorError } from '../operator-error.ts';

/** A home with IPv6 has as many addresses as it likes, which begin with the same 56 bits, such as "2001:db8:0:ab00/56". */
export function networkOf(address: string) {
  if (!net.isIPv6(address) || address === '::1') return address;
  const [start = [], end] = address.split('::').map((half) => half.split(':').filter(Boolean));
  const zeros = end ? Array(Math.max(0, 8 - start.length - end.length)).fill('0') : [];
  const groups = [...start, ...zeros, ...(end ?? [])].map((group) => Number.parseInt(group, 16));
  const home = [...groups.slice(0, 3), (groups[3] ?? 0) & 0xff00];
  return `${home.map((group) => group.toString(16)).join(':')}/56`;
}

/** The same for the 48 bits that some get for themselves, with 256 such networks in them; nothing for IPv4. */
export function widerThan(network: string) {
  const wider = network.replace(/:[\da-f]+\/56/, '/48');
  return wider === network ? null : wider;
}

/** Who waits for their turn as one visitor: somebody may have all the networks that begin with the same 48 bits. */
export function visitorAt(network: string) {
  return widerThan(network) ?? network;
}

/** Tells whether an address is one of our own proxies. */
export type Proxies = (address: string) => boolean;

/** Reads them from the setting: addresses, and ranges such as 10.0.0.0/8. */
export function proxiesIn(setting: string): Proxies {
  const known = new net.BlockList();
  for (const entry of setting.split(',').map((text) => text.trim())) {
    if (!entry) continue;
    const [address = '', bits] = entry.split('/');
    const kind = kindOf(address);
    if (
      !kind ||
      !(bits === undefined || (/^\d+$/.test(bits) && Number(bits) <= (kind === 'ipv4' ? 32 : 128)))
    )
      throw new OperatorError(
        `PROXIES names ${entry}, which is neither an address nor a range such as 10.0.0.0/8.`,
      );
    if (bits) known.addSubnet(address, Number(bits), kind);
    else known.addAddress(address, kind);
  }
  return (address) => {
    const kind = kindOf(address);
    return Boolean(kind) && known.check(address, kind);
  };
}

function kindOf(address: string) {
  if (net.isIPv4(address)) return 'ipv4';
  return net.isIPv6(address) ? 'ipv6' : undefined;
}

/** Addresses that nobody on the internet has. */
const INSIDE = /^(10|192\.168|172\.(1[6-9]|2\d|3[01]))\.|^f[cd]/;

/** The address of what seems to be a proxy of ours that the settings don't name, so that all its visitors look like one. */
export function unnamedProxy({ headers, socket }: IncomingMessage, isProxy: Proxies) {
  const address = plain(socket.remoteAddress ?? '');
  const isNamed = isProxy(address) || !headers['x-forwarded-for'];
  return isNamed || !INSIDE.test(address) ? null : address;
}

/** Some proxies add a port, and IPv4 addresses may come in the form of IPv6 ones. */
function plain(text: string) {
  const address = text.trim().replace(/^\[(.*)\](:\d+)?$|^([\d.]+):\d+$/, '$1$3');
  return address.replace(/^::ffff:(?=\d+\.)/, '');
}

/**
 * Where a request comes from. Each proxy adds who turned to it to the end of a list that anybody may have begun, so
 * only what our own proxies say counts.
 */
export function clientNetwork({ headers, socket }: IncomingMessage, isProxy: Proxies) {
  const passedOn = String(headers['x-forwarded-for'] ?? '').split(',');
  const way = [...passedOn, socket.remoteAddress ?? ''].map(plain);
  const last = way.findLast((address) => address && !isProxy(address));
  return networkOf(last ?? way.at(-1) ?? '');
}
