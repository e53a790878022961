/**
 * Slows down whoever guesses passwords, and not who is beside them: a school or a café has one address for everybody.
 * Whoever has signed in on a device before gets in there, whatever others try.
 */
import { createHmac } from 'node:crypto';
import { HOUR } from '../../records/time.ts';
import { need } from '../define.ts';
import { visitorAt } from '../http/client-address.ts';
import type { Visit } from '../http/http.ts';
import { lruCache } from '../lru-cache.ts';

/** In an hour, for one account. */
const MOST_WRONG = 10;
/** In an hour, by one visitor on devices that nobody has signed in on. */
const MOST_ACCOUNTS = 40;
/** Anybody can make up addresses. */
const MOST_REMEMBERED = 50_000;

/** What a device keeps of its last sign-ins, which are those of a family. */
const cookie = 'korl-known';
const MOST_KNOWN = 10;

interface Account {
  id: string;
  password: string | null;
}

export type LoginAttempts = ReturnType<typeof loginAttemptsOf>;

export function loginAttemptsOf(key: string) {
  /** How many wrong passwords a visitor has sent for one account, and for how many of them. */
  const wrong = lruCache<number>(MOST_REMEMBERED);
  const accountsTried = lruCache<number>(MOST_REMEMBERED);
  let since = Date.now();

  /** Is worth nothing for another account, nor after a new password. */
  function markOf({ id, password }: Account) {
    return createHmac('sha256', key).update(`device ${id} ${password}`).digest('base64url');
  }

  function marksOn({ headers }: Visit) {
    return new RegExp(`${cookie}=([\\w.-]+)`).exec(headers.cookie ?? '')?.[1]?.split('.') ?? [];
  }

  return {
    /** Somebody's try to get into an account. */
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

    /** Lets the device of a visit know the account from now on. */
    remember(visit: Visit, account: Account) {
      const mark = markOf(account);
      const marks = [mark, ...marksOn(visit).filter((other) => other !== mark)].slice(0, MOST_KNOWN);
      const kept = `${cookie}=${marks.join('.')}; HttpOnly; SameSite=Strict; Path=/auth/v1/; Max-Age=31536000`;
      return { 'set-cookie': kept };
    },
  };
}
