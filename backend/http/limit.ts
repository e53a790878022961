import { need } from '../define.ts';

export type Limit = ReturnType<typeof limit>;

/** Lets everybody try something a few times within some minutes. */
export function limit(times: number, minutes: number) {
  const tries = new Map<string, number>();
  let since = Date.now();
  return {
    count(who: string) {
      if (Date.now() - since > minutes * 60_000) {
        tries.clear();
        since = Date.now();
      }
      const tried = (tries.get(who) ?? 0) + 1;
      tries.set(who, tried);
      need(tried <= times, 'over the rate limit', 429);
    },
    forget(who: string) {
      tries.delete(who);
    },
  };
}
