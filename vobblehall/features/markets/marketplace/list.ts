import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import { marketParts } from './market-parts.ts';
import { MARKETS, type Market, type MarketItem, type Sought } from './markets.ts';
import { openId } from './way-there.ts';

const FRESH = 60_000;

/** All that is for sale, as it was read last. */
export const MK = {
  /** When that was. */
  at: 0,
  /** How often the player has changed something since the page opened: a reading under way may have been too early for it. */
  changes: 0,
  /** None before the first time. */
  L: null as MarketItem[] | null,
  /** The reading under way. */
  busy: null as Promise<MarketItem[]> | null,
  /** Those that didn't answer then. What they offered before is still shown. */
  silent: [] as Market[],
  /** It is known who watches what. */
  watch: false,
  /** The offer that was open then: whether it is still for sale is known. */
  sure: null as string | null,
};

/** The list has been read again. */
export const listRead = slot(() => {});

/** Reads the offers of all markets, at most once a minute unless forced. Whoever asks meanwhile waits for the same. */
export function mkLoad(force = false): Promise<MarketItem[]> {
  if (MK.busy) return force ? MK.busy.then(() => mkLoad(true)) : MK.busy;
  if (!force && MK.L && Date.now() - MK.at < FRESH) return Promise.resolve(MK.L);
  MK.busy = read(force).finally(() => {
    MK.busy = null;
  });
  return MK.busy;
}

/** Reads all of it again, for a button. */
export async function again(button: HTMLButtonElement) {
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
  // One that didn't arrive is tried again with the next reading.
  await Promise.allSettled(marketParts.map((each) => each.bring()));
  const open = openId();
  const wanted = watching.then((watched) => [...(watched?.mine ?? []), open ?? '']);
  const offers = await Promise.all(
    MARKETS.map(async (market) => {
      try {
        const latest = (await market.read(force)).map((source) => itemOf(market, source));
        return market.find ? withOthers(latest, await findOthers(market, latest, await wanted)) : latest;
      } catch (error) {
        console.warn(`${market.title} can't be reached`, error);
        silent.push(market);
        return (MK.L ?? []).filter((item) => item.market === market);
      }
    }),
  );
  const watched = await watching;
  const known = new Map(MK.L?.map((item) => [item.id, item]));
  // The player may have searched meanwhile.
  const found = (MK.L ?? []).filter(({ id }) => !before.has(id));
  const list = featured(withOthers(offers.flat(), found)).map((item, ord) => {
    const w = watched?.counts[item.id] ?? 0;
    return kept(known.get(item.id), { ...item, ord, w, wm: Boolean(watched?.mine.includes(item.id)) });
  });
  // Whoever has signed in meanwhile sees more.
  const at = verified() === isPlayer && changes === MK.changes ? Date.now() : 0;
  Object.assign(MK, { L: list, at, silent, watch: Boolean(watched), sure: open });
  listRead();
  return list;
}

/** A market answers so many names at once. */
const AT_ONCE = 50;

/**
 * What was here before, is watched or was opened may still be for sale, however many offers are newer: a market that tells
 * only its latest is asked for it by name.
 */
async function findOthers(market: Market, latest: MarketItem[], wanted: string[]) {
  const known = new Set(latest.map(({ id }) => id));
  const before = (MK.L ?? []).filter((item) => item.market === market).map(({ id }) => id);
  const others = [...new Set([...before, ...wanted])].filter((id) => market.knows(id) && !known.has(id));
  const questions = Array.from({ length: Math.ceil(others.length / AT_ONCE) }, (_, turn) => ({
    ids: others.slice(turn * AT_ONCE, (turn + 1) * AT_ONCE),
  }));
  const found = await Promise.all([...questions.map((ids) => market.find?.(ids)), matching(market)]);
  return found.flatMap((sources) => sources ?? []).map((source) => itemOf(market, source));
}

async function matching(market: Market) {
  return (sought && (await market.find?.(sought))) || [];
}

function withOthers(items: MarketItem[], others: MarketItem[]) {
  const known = new Map(items.map((item) => [item.id, item]));
  for (const item of others) if (!known.has(item.id)) known.set(item.id, item);
  return [...known.values()];
}

let sought: Sought | undefined;

/** Asks the markets that tell only their latest offers for what the player looks for. Tells whether there is more now. */
export async function seek(asked: Sought) {
  const { words, least, most, order } = asked;
  sought = words || least || most || order !== 'new' ? asked : undefined;
  if (!sought || !MK.L) return false;
  const found = await Promise.all(
    MARKETS.map(async (market) => {
      const sources = await matching(market).catch(() => []);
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

/** What looks as before stays the same thing, with its picture. */
function kept(known: MarketItem | undefined, item: MarketItem) {
  const isSame = known && !known.isGone && looksOf(known) === looksOf(item);
  return isSame ? Object.assign(known, item) : item;
}

function looksOf({ market, raw, ord, ...looks }: MarketItem) {
  return JSON.stringify(looks);
}

/** One offer of each category in turn, so that the first look has a bit of everything. */
export function featured<Item extends Pick<MarketItem, 'market'>>(items: Item[]) {
  const counts = new Map<string, number>();
  const turns = items.map((item) => {
    const { cat, turn } = item.market;
    const round = counts.get(cat) ?? 0;
    counts.set(cat, round + 1);
    return { item, round, turn };
  });
  turns.sort((one, other) => one.round - other.round || one.turn - other.turn);
  return turns.map(({ item }) => item);
}
