import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import { marketParts } from './market-parts.ts';
import { MARKETS, type Market, type MarketItem, type MarketSearch } from './markets.ts';
import { openId } from './navigation.ts';

const MAX_AGE_MS = 60_000;

export const MK = {
  at: 0,
  /** Counts the player's actions. An answer that was requested before the last one is stale. */
  changes: 0,
  /** Null until the first answer. */
  L: null as MarketItem[] | null,
  busy: null as Promise<MarketItem[]> | null,
  /** Markets that didn't answer. Their earlier offers are still shown. */
  silent: [] as Market[],
  /** Whether the watchlists are known. */
  watch: false,
  /** The id of the offer that was open during the last request. The answer tells whether it is still for sale. */
  sure: null as string | null,
};

/** Runs after each reload of the list. */
export const listRead = slot(() => {});

/** Reads the offers of all markets, at most once a minute unless forced. Concurrent calls share a request. */
export function mkLoad(force = false): Promise<MarketItem[]> {
  if (MK.busy) return force ? MK.busy.then(() => mkLoad(true)) : MK.busy;
  if (!force && MK.L && Date.now() - MK.at < MAX_AGE_MS) return Promise.resolve(MK.L);
  MK.busy = read(force).finally(() => {
    MK.busy = null;
  });
  return MK.busy;
}

export async function reloadList(button: HTMLButtonElement) {
  button.disabled = true;
  await mkLoad(true);
  button.disabled = false;
}

async function read(force: boolean) {
  const isPlayer = verified();
  const { changes } = MK;
  const before = new Set(MK.L?.map(({ id }) => id));
  const watching = rpc('empire_market_watching').catch(() => null);
  const silent: Market[] = [];
  // If the code of a market fails to load, the next reload tries it again.
  await Promise.allSettled(marketParts.map((each) => each.load()));
  const open = openId();
  const neededIds = watching.then((watched) => [...(watched?.mine ?? []), open ?? '']);
  const offers = await Promise.all(
    MARKETS.map(async (market) => {
      try {
        const latest = (await market.read(force)).map((source) => itemOf(market, source));
        return market.find ? withOthers(latest, await findOthers(market, latest, await neededIds)) : latest;
      } catch (error) {
        console.warn(`${market.title} can't be reached`, error);
        silent.push(market);
        return (MK.L ?? []).filter((item) => item.market === market);
      }
    }),
  );
  const watched = await watching;
  const cached = new Map(MK.L?.map((item) => [item.id, item]));
  // Keeps what the player has searched for meanwhile.
  const found = (MK.L ?? []).filter(({ id }) => !before.has(id));
  const list = featured(withOthers(offers.flat(), found)).map((item, ord) => {
    const w = watched?.counts[item.id] ?? 0;
    return reuseUnchanged(cached.get(item.id), {
      ...item,
      ord,
      w,
      wm: Boolean(watched?.mine.includes(item.id)),
    });
  });
  // Stale if the player has signed in or changed something meanwhile.
  const at = verified() === isPlayer && changes === MK.changes ? Date.now() : 0;
  Object.assign(MK, { L: list, at, silent, watch: Boolean(watched), sure: open });
  listRead();
  return list;
}

/** The most ids in a request. */
const MAX_IDS = 50;

/** Asks a market that only lists its latest offers for older ones that were shown, are watched or are open. */
async function findOthers(market: Market, latest: MarketItem[], neededIds: string[]) {
  const listedIds = new Set(latest.map(({ id }) => id));
  const before = (MK.L ?? []).filter((item) => item.market === market).map(({ id }) => id);
  const others = [...new Set([...before, ...neededIds])].filter(
    (id) => market.knows(id) && !listedIds.has(id),
  );
  const questions = Array.from({ length: Math.ceil(others.length / MAX_IDS) }, (_, batch) => ({
    ids: others.slice(batch * MAX_IDS, (batch + 1) * MAX_IDS),
  }));
  const found = await Promise.all([...questions.map((ids) => market.find?.(ids)), findMatches(market)]);
  return found.flatMap((sources) => sources ?? []).map((source) => itemOf(market, source));
}

async function findMatches(market: Market) {
  return (sought && (await market.find?.(sought))) || [];
}

function withOthers(items: MarketItem[], others: MarketItem[]) {
  const byId = new Map(items.map((item) => [item.id, item]));
  for (const item of others) if (!byId.has(item.id)) byId.set(item.id, item);
  return [...byId.values()];
}

let sought: MarketSearch | undefined;

/** Searches the markets that only list their latest offers. Returns whether that has found more. */
export async function searchMarkets(search: MarketSearch) {
  const { words, least, most, order } = search;
  sought = words || least || most || order !== 'new' ? search : undefined;
  if (!sought || !MK.L) return false;
  const found = await Promise.all(
    MARKETS.map(async (market) => {
      const sources = await findMatches(market).catch(() => []);
      return sources.map((source) => itemOf(market, source));
    }),
  );
  const before = MK.L.length;
  MK.L = withOthers(MK.L, found.flat());
  return MK.L.length > before;
}

function itemOf(market: Market, raw: unknown): MarketItem {
  return { ...market.toOffer(raw), market, raw, ord: 0, w: 0, wm: false };
}

/** Keeps the object of an unchanged offer, as its card and picture are cached by it. */
function reuseUnchanged(cached: MarketItem | undefined, item: MarketItem) {
  const isSame = cached && !cached.isGone && looksOf(cached) === looksOf(item);
  return isSame ? Object.assign(cached, item) : item;
}

function looksOf({ market, raw, ord, ...looks }: MarketItem) {
  return JSON.stringify(looks);
}

/** Takes one offer of each category in turn, so that the first screen shows a bit of everything. */
export function featured<Item extends Pick<MarketItem, 'market'>>(items: Item[]) {
  const counts = new Map<string, number>();
  const ranked = items.map((item) => {
    const { cat, turn } = item.market;
    const round = counts.get(cat) ?? 0;
    counts.set(cat, round + 1);
    return { item, round, turn };
  });
  ranked.sort((one, other) => one.round - other.round || one.turn - other.turn);
  return ranked.map(({ item }) => item);
}
