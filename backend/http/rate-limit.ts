import { need } from '../define.ts';
import { lruCache } from '../lru-cache.ts';
import { widerThan } from './client-address.ts';

export type RateLimit = ReturnType<typeof rateLimit>;

/** Neighbours may have networks beside each other, or somebody all of them. */
const NEXT_DOOR = 5;

/** Visitors, networks or addresses, of which outsiders can make up any number. */
const MOST_KNOWN = 50_000;

/** How much of something a visitor's network may have, and the wider one that it belongs to. */
export function sharesOf(network: string, most: number) {
  const wider = widerThan(network);
  return new Map([[network, most], ...(wider ? [[wider, NEXT_DOOR * most] as const] : [])]);
}

/** Lets everybody try something a few times within some minutes. */
export function rateLimit(times: number, minutes: number) {
  const tries = lruCache<number>(MOST_KNOWN);
  let since = Date.now();

  function needRoom(who: string, more: 0 | 1) {
    if (Date.now() - since > minutes * 60_000) {
      tries.clear();
      since = Date.now();
    }
    for (const [place, most] of sharesOf(who, times)) {
      const tried = (tries.get(place) ?? 0) + more;
      if (more) tries.set(place, tried);
      need(tried < most + more, 'over the rate limit', 429);
    }
  }

  return {
    count: (who: string) => needRoom(who, 1),
    /** Refuses whoever may not try once more, and counts nothing. */
    check: (who: string) => needRoom(who, 0),
    forget(who: string) {
      tries.delete(who);
    },
  };
}
