import { edge, need, text } from '../define.ts';
import { rateLimit } from '../http/rate-limit.ts';
import { awaitService } from '../outages.ts';
import { smallMarket } from './market.ts';

const PATIENCE = 8000;
/** In milliseconds. */
const FRESH = 30_000;

/**
 * In a minute. GeckoTerminal answers thirty questions from one address, and without an answer for the city itself nobody
 * could pay. Pages that get none here ask it themselves.
 */
const forPages = rateLimit(12, 1);
const known = new Map<string, { answer: Promise<unknown>; at: number }>();

async function ask(asked: URL) {
  const answer = await awaitService(
    'The service of GECKO_TERMINAL',
    fetch(asked, {
      headers: { accept: 'application/json' },
      redirect: 'error',
      signal: AbortSignal.timeout(PATIENCE),
    }),
  ).catch(() => undefined);
  need(answer?.ok, 'no_market_data', 502);
  return answer.json();
}

/** Asks GeckoTerminal for the city itself. */
export function askMarket(geckoTerminal: string, path: string): Promise<unknown> {
  return ask(new URL(`/api/v2${path}`, geckoTerminal));
}

function askOnce(asked: URL) {
  for (const [address, { at }] of known) if (Date.now() - at > FRESH) known.delete(address);
  const last = known.get(asked.href);
  if (last) return last.answer;
  forPages.count('pages');
  const answer = ask(asked);
  known.set(asked.href, { answer, at: Date.now() });
  return answer;
}

/** Asks GeckoTerminal for the page: its paths below /api/v2, and nothing else. */
export const marketData = edge({ p: text }, async ({ settings, atomic }, { p }) => {
  const { geckoTerminal } = settings;
  const api = new URL('/api/v2/', geckoTerminal || 'http://market.invalid');
  // Only the whole address shows whether a path climbs out of there with dots.
  const asked = new URL(`${api.href.slice(0, -1)}${p}`);
  need(asked.pathname.startsWith(api.pathname), 'bad_p');
  if (!geckoTerminal) {
    const path = asked.pathname.slice(api.pathname.length - 1);
    return atomic((call) => smallMarket(call, path, asked.searchParams));
  }
  return askOnce(asked);
});
