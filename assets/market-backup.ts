import { addressOf, SB } from '../vobblehall/shared/address.ts';
import type { GeckoAnswer } from './market/pairs.ts';
import { routeOf } from './market/routes.ts';

/** When DexScreener is slow or fails, uses GeckoTerminal for two minutes, and converts its data to the same format. */
const TIMEOUT_MS = 4500;
const OUTAGE_MS = 120_000;
const MAX_AGE_MS = 30_000;
const KEY = 'korl-ds-down';

const client = globalThis.fetch;
const known = new Map<string, { answer: GeckoAnswer; at: number }>();
let downUntil = readMark();

function readMark() {
  try {
    return Number(sessionStorage.getItem(KEY)) || 0;
  } catch {
    return 0;
  }
}

function markDown() {
  downUntil = Date.now() + OUTAGE_MS;
  try {
    sessionStorage.setItem(KEY, String(downUntil));
  } catch {
    // Without storage, this lasts until the page is closed.
  }
}

function isDown() {
  return Date.now() < downUntil;
}

async function marketBackup(request: RequestInfo | URL, options?: RequestInit): Promise<Response> {
  const address = new URL(addressOf(request), SB);
  if (address.host !== SETTINGS.dexScreener) return client(request, options);
  const otherwise = () => convert(address).catch(() => client(request, options));
  if (isDown()) return otherwise();
  let answer: Response | undefined;
  try {
    answer = await Promise.race([client(request, options), patience()]);
  } catch (error) {
    if (options?.signal?.aborted) throw error;
    markDown();
    return convert(address).catch(() => {
      throw error;
    });
  }
  if (answer?.ok) return answer;
  if (!answer || answer.status === 429 || answer.status >= 500) markDown();
  return answer ? convert(address).catch(() => answer) : otherwise();
}

function patience() {
  return new Promise<undefined>((over) => setTimeout(over, TIMEOUT_MS));
}

async function convert(address: URL) {
  const route = routeOf(address);
  if (!route) throw new Error(`No other place knows ${address.pathname}`);
  const body = JSON.stringify(route.convert(await read(route.path)));
  return new Response(body, {
    headers: { 'content-type': 'application/json', 'x-korl-source': 'geckoterminal' },
  });
}

async function read(path: string) {
  const last = known.get(path);
  if (last && Date.now() - last.at < MAX_AGE_MS) return last.answer;
  const answer = await throughBackend(path).catch(() => directly(path));
  known.set(path, { answer, at: Date.now() });
  return answer;
}

async function throughBackend(path: string): Promise<GeckoAnswer> {
  const answer = await client(`${SB}/functions/v1/mc-gt?p=${encodeURIComponent(path)}`);
  const found = answer.ok && (await answer.json());
  if (!found?.data) throw new Error(`The backend has no market data: ${answer.status}`);
  return found;
}

async function directly(path: string): Promise<GeckoAnswer> {
  const { geckoTerminal } = SETTINGS;
  if (!geckoTerminal) throw new Error('There is no other market data');
  const answer = await client(`${geckoTerminal}/api/v2${path}`, { headers: { accept: 'application/json' } });
  if (!answer.ok) throw new Error(`GeckoTerminal answers ${answer.status}`);
  return answer.json();
}

if (!globalThis.__korlDsFb) {
  globalThis.__korlDsFb = true;
  globalThis.fetch = marketBackup;
  globalThis.korlDsStatus = () => (isDown() ? 'backup (GeckoTerminal)' : 'DexScreener');
}
