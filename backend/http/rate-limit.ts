import { need } from '../define.ts';
import { lruCache } from '../lru-cache.ts';
import { widerNetwork } from './client-address.ts';

export type RateLimit = ReturnType<typeof rateLimit>;

/** Multiplies the limit for the surrounding network, which may belong to several homes or to a single visitor. */
const WIDER_NETWORK_FACTOR = 5;

/** Limits the memory, as outsiders can make up any number of keys. */
const MAX_ENTRIES = 50_000;

/** The limits for a network and for the wider one around it. */
export function networkLimits(network: string, most: number) {
  const wider = widerNetwork(network);
  return new Map([[network, most], ...(wider ? [[wider, WIDER_NETWORK_FACTOR * most] as const] : [])]);
}

/** Limits how often each visitor may try something. Counts in fixed periods, not in a sliding window. */
export function rateLimit(times: number, minutes: number) {
  const tries = lruCache<number>(MAX_ENTRIES);
  let since = Date.now();

  function needRoom(client: string, more: 0 | 1) {
    if (Date.now() - since > minutes * 60_000) {
      tries.clear();
      since = Date.now();
    }
    for (const [place, most] of networkLimits(client, times)) {
      const tried = (tries.get(place) ?? 0) + more;
      if (more) tries.set(place, tried);
      need(tried < most + more, 'over the rate limit', 429);
    }
  }

  return {
    count: (client: string) => needRoom(client, 1),
    /** Checks the limit without counting. */
    check: (client: string) => needRoom(client, 0),
    reset(client: string) {
      tries.delete(client);
    },
  };
}
