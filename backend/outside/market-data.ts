import { edge, need, text } from '../define.ts';
import { rateLimit } from '../http/rate-limit.ts';
import { awaitService } from '../outages.ts';
import { smallMarket } from './market.ts';

const TIMEOUT_MS = 8000;
/** Milliseconds for which successful answers are cached. */
const MAX_AGE_MS = 30_000;

/**
 * Requests a minute for all pages. GeckoTerminal allows thirty from one address, and the server needs some itself:
 * without prices, payments stop. Pages over the limit ask it directly.
 */
const pageLimit = rateLimit(12, 1);
const cache = new Map<string, { answer: Promise<unknown>; at: number }>();

async function ask(url: URL) {
  const answer = await awaitService(
    'The service of GECKO_TERMINAL',
    fetch(url, {
      headers: { accept: 'application/json' },
      redirect: 'error',
      signal: AbortSignal.timeout(TIMEOUT_MS),
    }),
  ).catch(() => undefined);
  need(answer?.ok, 'no_market_data', 502);
  return answer.json();
}

/** Asks GeckoTerminal for the server's own use, without the limit for pages. */
export function askMarket(geckoTerminal: string, path: string): Promise<unknown> {
  return ask(new URL(`/api/v2${path}`, geckoTerminal));
}

function askOnce(url: URL) {
  for (const [address, { at }] of cache) if (Date.now() - at > MAX_AGE_MS) cache.delete(address);
  const last = cache.get(url.href);
  if (last) return last.answer;
  pageLimit.count('pages');
  const answer = ask(url);
  cache.set(url.href, { answer, at: Date.now() });
  answer.catch(() => cache.delete(url.href));
  return answer;
}

/** Passes requests of pages on to GeckoTerminal. Only allows paths below /api/v2. */
export const marketData = edge({ p: text }, async ({ settings, atomic }, { p }) => {
  const { geckoTerminal } = settings;
  const api = new URL('/api/v2/', geckoTerminal || 'http://market.invalid');
  // Resolves dots in the path before checking it.
  const url = new URL(`${api.href.slice(0, -1)}${p}`);
  need(url.pathname.startsWith(api.pathname), 'bad_p');
  if (!geckoTerminal) {
    const path = url.pathname.slice(api.pathname.length - 1);
    return atomic((call) => smallMarket(call, path, url.searchParams));
  }
  return askOnce(url);
});
