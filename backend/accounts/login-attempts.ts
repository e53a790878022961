/**
 * Limits password guesses without locking out others on the same network, such as a school. Devices that have signed in
 * to an account before have a limit of their own.
 */
import { createHmac } from 'node:crypto';
import { HOUR } from '../../records/time.ts';
import { need } from '../define.ts';
import { visitorAt } from '../http/client-address.ts';
import type { HttpRequest } from '../http/http.ts';
import { lruCache } from '../lru-cache.ts';

/** Wrong passwords per visitor, account and hour. */
const MAX_WRONG_PASSWORDS = 10;
/** Accounts that a visitor may try per hour, from devices that never signed in to them. */
const MAX_ACCOUNTS_TRIED = 40;
/** Limits the memory, as attackers can make up any number of addresses. */
const MAX_ENTRIES = 50_000;

/** A cookie with marks of the last accounts that signed in on a device, such as a family's. */
const cookie = 'korl-known';
const MAX_KNOWN_ACCOUNTS = 10;

interface Account {
  id: string;
  password: string | null;
}

export type LoginAttempts = ReturnType<typeof createLoginAttempts>;

export function createLoginAttempts(key: string) {
  /** Wrong passwords by visitor and account, and the number of accounts by visitor. */
  const wrong = lruCache<number>(MAX_ENTRIES);
  const accountsTried = lruCache<number>(MAX_ENTRIES);
  let since = Date.now();

  /** Proves that a device has signed in to this account. A new password invalidates it. */
  function deviceMark({ id, password }: Account) {
    return createHmac('sha256', key).update(`device ${id} ${password}`).digest('base64url');
  }

  function readMarks({ headers }: HttpRequest) {
    return new RegExp(`${cookie}=([\\w.-]+)`).exec(headers.cookie ?? '')?.[1]?.split('.') ?? [];
  }

  return {
    /** Starts a login attempt. Call `check` before and after verifying the password. */
    begin(visit: HttpRequest, email: string, account: Account | undefined) {
      const isKnown = Boolean(account && readMarks(visit).includes(deviceMark(account)));
      const client = `${isKnown ? 'known ' : ''}${visitorAt(visit.from)}`;
      const tried = `${client} ${email}`;
      return {
        client,
        check() {
          if (Date.now() - since > HOUR) {
            wrong.clear();
            accountsTried.clear();
            since = Date.now();
          }
          const tries = wrong.get(tried) ?? 0;
          const hasRoom = isKnown || tries || (accountsTried.get(client) ?? 0) < MAX_ACCOUNTS_TRIED;
          need(hasRoom && tries < MAX_WRONG_PASSWORDS, 'over the rate limit', 429);
        },
        wasWrong() {
          const tries = wrong.get(tried) ?? 0;
          if (!tries) accountsTried.set(client, (accountsTried.get(client) ?? 0) + 1);
          wrong.set(tried, tries + 1);
        },
        wasRight() {
          if (wrong.get(tried)) accountsTried.set(client, (accountsTried.get(client) ?? 1) - 1);
          wrong.delete(tried);
        },
      };
    },

    /** Returns a cookie that marks the device as known to the account. */
    remember(visit: HttpRequest, account: Account) {
      const mark = deviceMark(account);
      const marks = [mark, ...readMarks(visit).filter((other) => other !== mark)].slice(
        0,
        MAX_KNOWN_ACCOUNTS,
      );
      const newCookie = `${cookie}=${marks.join('.')}; HttpOnly; SameSite=Strict; Path=/auth/v1/; Max-Age=31536000`;
      return { 'set-cookie': newCookie };
    },
  };
}
