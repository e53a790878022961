/** Logs errors from players' pages, which the operator wouldn't notice otherwise. */
import { edge, text } from '../define.ts';
import { rateLimit } from '../http/rate-limit.ts';
import { lruCache } from '../lru-cache.ts';

/** Lines per hour. Anyone can send errors, so each player and each network has a small share. */
const fromOne = rateLimit(10, 60);
const fromAll = rateLimit(60, 60);
const logged = lruCache<true>(1000);

/** Logs each error once, as a missing browser feature fails for everyone who lacks it. */
export const logPageError = edge({ failure: text }, async ({ caller = '' }, { failure }) => {
  // Queries and hashes of addresses may contain sign-in tokens.
  const line = failure
    .replace(/[?#][^\s:]+/g, '')
    .replace(/[^ -~]+/g, ' ')
    .slice(0, 500);
  if (logged.get(line)) return;
  fromOne.count(caller);
  fromAll.count('pages');
  logged.set(line, true);
  console.warn(`In a player's page: ${line}`);
});
