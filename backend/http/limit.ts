import { need } from '../define.ts';
import { widerThan } from './origin.ts';

export type Limit = ReturnType<typeof limit>;

/** Neighbours may have networks beside each other, or somebody all of them. */
const NEXT_DOOR = 5;

/** Lets everybody try something a few times within some minutes. */
export function limit(times: number, minutes: number) {
  const tries = new Map<string, number>();
  let since = Date.now();

  function countAs(who: string, most: number) {
    const tried = (tries.get(who) ?? 0) + 1;
    tries.set(who, tried);
    need(tried <= most, 'over the rate limit', 429);
  }

  return {
    count(who: string) {
      if (Date.now() - since > minutes * 60_000) {
        tries.clear();
        since = Date.now();
      }
      countAs(who, times);
      const wider = widerThan(who);
      if (wider) countAs(wider, NEXT_DOOR * times);
    },
    forget(who: string) {
      tries.delete(who);
    },
  };
}
