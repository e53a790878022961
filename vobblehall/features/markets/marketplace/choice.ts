import { plain } from '../../../../records/text.ts';
import { zezoT } from '../../../core/language/language.ts';
import { MK, seek } from './list.ts';
import { type MarketItem, mkRar, type Rarity, type Sought } from './markets.ts';

export type Order = 'feat' | 'low' | 'high' | 'end' | 'watch';

const STEP = 24;

/** What the player wants to see. It lasts as long as the page. */
export const wish = {
  cat: 'all',
  so: 'feat' as Order,
  q: '',
  /** Prices in $KORL; 0 for no bound. */
  pmin: 0,
  pmax: 0,
  /** What they would pay with. */
  korl: true,
  avax: true,
  coin: true,
  rar: [] as Rarity[],
  mine: false,
  watch: false,
};

export type Wish = typeof wish;

const nothingAsked = structuredClone(wish);

/** What is on the screen. It changes by what the player does alone: offers that come later wait to be asked for. */
export const shown = {
  /** All that match, and how many of them stand there. */
  items: [] as MarketItem[],
  n: STEP,
};

/** Takes what the player has just asked for, and looks through everything. */
export function choose(change: Partial<Wish> = {}) {
  Object.assign(wish, change);
  shown.items = mkSort(mkFilter(MK.L ?? [], wish), wish.so);
  shown.n = STEP;
}

/** The same, and `show` tells of it: again once the markets have found what they hadn't told yet. */
export async function lookFor(change: Partial<Wish>, show: () => void) {
  choose(change);
  show();
  const asked = JSON.stringify(sought());
  if (!(await seek(sought())) || JSON.stringify(sought()) !== asked) return;
  choose();
  show();
}

function sought(): Sought {
  const { q, pmin: least, pmax: most, so } = wish;
  return { words: q.trim(), least, most, order: so === 'low' || so === 'high' ? so : 'new' };
}

export function askForAll(show: () => void) {
  return lookFor(structuredClone(nothingAsked), show);
}

export function showMore() {
  shown.n += STEP;
}

/**
 * The list has been read again: what is shown stays where it is, also what has just been sold. Only what the player has put
 * up for sale meanwhile comes before it.
 */
export function renewShown() {
  if (!shown.items.length) return choose();
  const own = unseen().filter(({ mine }) => mine);
  const fresh = new Map(MK.L?.map((item) => [item.id, item]));
  const others = shown.items.map((item) => fresh.get(item.id) ?? Object.assign(item, { isGone: true }));
  shown.items = [...own, ...others];
}

/** How many offers match that aren't shown yet. */
export function newOnes() {
  return unseen().length;
}

function unseen() {
  const known = new Set(shown.items.map(({ id }) => id));
  return mkFilter(MK.L ?? [], wish).filter(({ id }) => !known.has(id));
}

export function mkFilter(items: MarketItem[], asked: Wish) {
  const words = plain(asked.q.trim());
  const { pmin, pmax, rar } = asked;
  return items.filter((item) => {
    const { korl, avax, coin } = item;
    if (asked.cat !== 'all' && item.market.cat !== asked.cat) return false;
    if (words && !wordsOf(item).includes(words)) return false;
    if ((asked.mine && !item.mine) || (asked.watch && !item.wm)) return false;
    if (!((asked.korl && korl) || (asked.avax && avax) || (asked.coin && coin))) return false;
    if ((pmin && korl < pmin) || (pmax && !(korl && korl <= pmax))) return false;
    return !rar.length || rar.includes(mkRar(item.made)?.rarity ?? ('' as Rarity));
  });
}

/** What an offer is found by: as the player reads it, and in English. */
function wordsOf({ name, isNamed, sub, by }: MarketItem) {
  return plain([name, sub, by, !isNamed && zezoT(name), zezoT(sub)].join(' '));
}

/** Those with a price in $KORL come first, then those in AVAX: nobody can compare the two. */
export function mkSort(items: MarketItem[], order: Order) {
  const purse = ({ korl, avax }: MarketItem) => (korl ? 0 : avax ? 1 : 2);
  const price = ({ korl, avax, coin }: MarketItem) => korl || avax || coin;
  const end = ({ ends }: MarketItem) => ends || Number.POSITIVE_INFINITY;
  const orders: Record<Order, (one: MarketItem, other: MarketItem) => number> = {
    feat: () => 0,
    low: (one, other) => purse(one) - purse(other) || price(one) - price(other),
    high: (one, other) => purse(one) - purse(other) || price(other) - price(one),
    end: (one, other) => (end(one) === end(other) ? 0 : end(one) - end(other)),
    watch: (one, other) => other.w - one.w,
  };
  return [...items].sort((one, other) => orders[order](one, other) || one.ord - other.ord);
}
