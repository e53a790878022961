import { normalizeForSearch } from '../../../../records/text.ts';
import { zezoT } from '../../../core/language/language.ts';
import { MK, searchMarkets } from './list.ts';
import { type MarketItem, type MarketSearch, mkRar, type Rarity } from './markets.ts';

export type Order = 'feat' | 'low' | 'high' | 'end' | 'watch';

const PAGE_SIZE = 24;

/** The filters and the order, kept until the page is reloaded. */
export const filters = {
  cat: 'all',
  so: 'feat' as Order,
  q: '',
  /** Price limits in $KORL. 0 means no limit. */
  pmin: 0,
  pmax: 0,
  /** The coins to pay with. */
  korl: true,
  avax: true,
  coin: true,
  rar: [] as Rarity[],
  mine: false,
  watch: false,
};

export type Filters = typeof filters;

const noFilters = structuredClone(filters);

/** The offers on the screen. They only change when the player does something; new offers wait for a press. */
export const shown = {
  /** All matches, and how many of them are shown. */
  items: [] as MarketItem[],
  n: PAGE_SIZE,
};

/** Changes the filters, and applies them to all known offers. */
export function choose(change: Partial<Filters> = {}) {
  Object.assign(filters, change);
  shown.items = mkSort(mkFilter(MK.L ?? [], filters), filters.so);
  shown.n = PAGE_SIZE;
}

/** Changes the filters and calls `show`. Calls it again if the server finds offers that weren't loaded yet. */
export async function applyFilters(change: Partial<Filters>, show: () => void) {
  choose(change);
  show();
  const request = JSON.stringify(currentSearch());
  if (!(await searchMarkets(currentSearch())) || JSON.stringify(currentSearch()) !== request) return;
  choose();
  show();
}

function currentSearch(): MarketSearch {
  const { q, pmin: least, pmax: most, so } = filters;
  return { words: q.trim(), least, most, order: so === 'low' || so === 'high' ? so : 'new' };
}

export function clearFilters(show: () => void) {
  return applyFilters(structuredClone(noFilters), show);
}

export function showMore() {
  shown.n += PAGE_SIZE;
}

/**
 * Updates the shown offers after a reload without moving them. Sold ones stay, and only the player's own new ones are
 * put before them.
 */
export function updateShown() {
  if (!shown.items.length) return choose();
  const own = newMatches().filter(({ mine }) => mine);
  const fresh = new Map(MK.L?.map((item) => [item.id, item]));
  const others = shown.items.map((item) => fresh.get(item.id) ?? Object.assign(item, { isGone: true }));
  shown.items = [...own, ...others];
}

/** Returns the number of matches that aren't shown yet. */
export function countNew() {
  return newMatches().length;
}

function newMatches() {
  const shownIds = new Set(shown.items.map(({ id }) => id));
  return mkFilter(MK.L ?? [], filters).filter(({ id }) => !shownIds.has(id));
}

export function mkFilter(items: MarketItem[], filter: Filters) {
  const query = normalizeForSearch(filter.q.trim());
  const { pmin, pmax, rar } = filter;
  return items.filter((item) => {
    const { korl, avax, coin } = item;
    if (filter.cat !== 'all' && item.market.cat !== filter.cat) return false;
    if (query && !searchTextOf(item).includes(query)) return false;
    if ((filter.mine && !item.mine) || (filter.watch && !item.wm)) return false;
    if (!((filter.korl && korl) || (filter.avax && avax) || (filter.coin && coin))) return false;
    if ((pmin && korl < pmin) || (pmax && !(korl && korl <= pmax))) return false;
    return !rar.length || rar.includes(mkRar(item.made)?.rarity ?? ('' as Rarity));
  });
}

/** Returns the searchable text, in the player's language and in English. */
function searchTextOf({ name, isNamed, sub, by }: MarketItem) {
  return normalizeForSearch([name, sub, by, !isNamed && zezoT(name), zezoT(sub)].join(' '));
}

/** Prices in different coins can't be compared, so those in $KORL come first, then those in AVAX. */
export function mkSort(items: MarketItem[], order: Order) {
  const currencyRank = ({ korl, avax }: MarketItem) => (korl ? 0 : avax ? 1 : 2);
  const price = ({ korl, avax, coin }: MarketItem) => korl || avax || coin;
  const end = ({ ends }: MarketItem) => ends || Number.POSITIVE_INFINITY;
  const orders: Record<Order, (one: MarketItem, other: MarketItem) => number> = {
    feat: () => 0,
    low: (one, other) => currencyRank(one) - currencyRank(other) || price(one) - price(other),
    high: (one, other) => currencyRank(one) - currencyRank(other) || price(other) - price(one),
    end: (one, other) => (end(one) === end(other) ? 0 : end(one) - end(other)),
    watch: (one, other) => other.w - one.w,
  };
  return [...items].sort((one, other) => orders[order](one, other) || one.ord - other.ord);
}
