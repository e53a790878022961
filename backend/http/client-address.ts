import type { IncomingMessage } from 'node:http';
import net from 'node:net';
import { OperatorError } from '../operator-error.ts';

/** Shortens IPv6 addresses to the 56 bits that a home shares, such as "2001:db8:0:ab00/56". */
export function networkOf(address: string) {
  if (!net.isIPv6(address) || address === '::1') return address;
  const [start = [], end] = address.split('::').map((half) => half.split(':').filter(Boolean));
  const zeros = end ? Array(Math.max(0, 8 - start.length - end.length)).fill('0') : [];
  const groups = [...start, ...zeros, ...(end ?? [])].map((group) => Number.parseInt(group, 16));
  const home = [...groups.slice(0, 3), (groups[3] ?? 0) & 0xff00];
  return `${home.map((group) => group.toString(16)).join(':')}/56`;
}

/** The surrounding 48-bit network, which may belong to a single customer; null for IPv4. */
export function widerNetwork(network: string) {
  const wider = network.replace(/:[\da-f]+\/56/, '/48');
  return wider === network ? null : wider;
}

/** The widest network that one visitor may have. Identifies them in queues. */
export function visitorAt(network: string) {
  return widerNetwork(network) ?? network;
}

/** Tests whether an address belongs to one of the city's own proxies. */
export type Proxies = (address: string) => boolean;

/** Parses the setting, which lists addresses and ranges such as 10.0.0.0/8. */
export function parseProxies(setting: string): Proxies {
  const proxies = new net.BlockList();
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
    if (bits) proxies.addSubnet(address, Number(bits), kind);
    else proxies.addAddress(address, kind);
  }
  return (address) => {
    const kind = kindOf(address);
    return Boolean(kind) && proxies.check(address, kind);
  };
}

function kindOf(address: string) {
  if (net.isIPv4(address)) return 'ipv4';
  return net.isIPv6(address) ? 'ipv6' : undefined;
}

/** Private addresses. */
const PRIVATE_ADDRESS = /^(10|192\.168|172\.(1[6-9]|2\d|3[01]))\.|^f[cd]/;

/**
 * Returns the address of a proxy that seems to be missing in the settings, which makes all its visitors look like one.
 */
export function unnamedProxy({ headers, socket }: IncomingMessage, isProxy: Proxies) {
  const address = normalizeAddress(socket.remoteAddress ?? '');
  const isNamed = isProxy(address) || !headers['x-forwarded-for'];
  return isNamed || !PRIVATE_ADDRESS.test(address) ? null : address;
}

/** Removes the port that some proxies add, and the IPv6 prefix of IPv4 addresses. */
function normalizeAddress(text: string) {
  const address = text.trim().replace(/^\[(.*)\](:\d+)?$|^([\d.]+):\d+$/, '$1$3');
  return address.replace(/^::ffff:(?=\d+\.)/, '');
}

/** The network of a request. Clients can forge the start of `X-Forwarded-For`, so only the city's own proxies count. */
export function clientNetwork({ headers, socket }: IncomingMessage, isProxy: Proxies) {
  const passedOn = String(headers['x-forwarded-for'] ?? '').split(',');
  const hops = [...passedOn, socket.remoteAddress ?? ''].map(normalizeAddress);
  const last = hops.findLast((address) => address && !isProxy(address));
  return networkOf(last ?? hops.at(-1) ?? '');
}
