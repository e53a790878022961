/**
 * Limits password guesses without locking out others on the same network, such as a school. Devices that have signed in
 * to an account before have a limit of their own.
 */
import { createHmac } from 'node:crypto';
import { HOUR } from '../../records/time.ts';
import { need } from '../define.ts';
import { visitorAt } from '../http/client-address.ts';
import type { Visit } from '../http/http.ts';
import { lruCache } from '../lru-cache.ts';

/** Wrong passwords per visitor, account and hour. */
const MOST_WRONG = 10;
/** Accounts that a visitor may try per hour, from devices that never signed in to them. */
const MOST_ACCOUNTS = 40;
/** Limits the memory, as attackers can make up any number of addresses. */
const MOST_REMEMBERED = 50_000;

/** A cookie with marks of the last accounts that signed in on a device, such as a family's. */
const cookie = 'korl-known';
const MOST_KNOWN = 10;

interface Account {
  id: string;
  password: string | null;
}

export type LoginAttempts = ReturnType<typeof loginAttemptsOf>;

export function loginAttemptsOf(key: string) {
  /** Wrong passwords by visitor and account, and the number of accounts by visitor. */
  const wrong = lruCache<number>(MOST_REMEMBERED);
  const accountsTried = lruCache<number>(MOST_REMEMBERED);
  let since = Date.now();

  /** Proves that a device has signed in to this account. A new password invalidates it. */
  function markOf({ id, password }: Account) {
    return createHmac('sha256', key).update(`device ${id} ${password}`).digest('base64url');
  }

  function marksOn({ headers }: Visit) {
    return new RegExp(`${cookie}=([\\w.-]+)`).exec(headers.cookie ?? '')?.[1]?.split('.') ?? [];
  }

  return {
    /** Starts a login attempt. Call `check` before and after verifying the password. */
    begin(visit: Visit, email: string, account: Account | undefined) {
      const isKnown = Boolean(account && marksOn(visit).includes(markOf(account)));
      const who = `${isKnown ? 'known ' : ''}${visitorAt(visit.from)}`;
      const tried = `${who} ${email}`;
      return {
        who,
        check() {
          if (Date.now() - since > HOUR) {
            wrong.clear();
            accountsTried.clear();
            since = Date.now();
          }
          const tries = wrong.get(tried) ?? 0;
          const hasRoom = isKnown || tries || (accountsTried.get(who) ?? 0) < MOST_ACCOUNTS;
          need(hasRoom && tries < MOST_WRONG, 'over the rate limit', 429);
        },
        wasWrong() {
          const tries = wrong.get(tried) ?? 0;
          if (!tries) accountsTried.set(who, (accountsTried.get(who) ?? 0) + 1);
          wrong.set(tried, tries + 1);
        },
        wasRight() {
          if (wrong.get(tried)) accountsTried.set(who, (accountsTried.get(who) ?? 1) - 1);
          wrong.delete(tried);
        },
      };
    },

    /** Returns a cookie that marks the device as known to the account. */
    remember(visit: Visit, account: Account) {
      const mark = markOf(account);
      const marks = [mark, ...marksOn(visit).filter((other) => other !== mark)].slice(0, MOST_KNOWN);
      const kept = `${cookie}=${marks.join('.')}; HttpOnly; SameSite=Strict; Path=/auth/v1/; Max-Age=31536000`;
      return { 'set-cookie': kept };
    },
  };
}
