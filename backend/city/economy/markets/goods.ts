/**
 * The goods market of agents at work, once an hour.
 *
 * A piece of work brings every owner the same part of their usual day: agents of rich owners have more hands, so they
 * make more of everything. Prices follow what is made and wanted, within bounds that keep every job worth doing and
 * none worth hoarding for.
 */
import type { GoodKey, JobKey, Stock } from '../../../../records/agents/work.ts';
import { type Good, goods, grocerBuys, type Recipe, recipes } from '../../../content/agents/work.ts';
import { usualDay } from '../levels.ts';

export type Prices = Record<GoodKey, number>;

/** How far a price may be from the usual one, and how fast it gets there. */
const BOUNDS = { least: 0.8, most: 1.25 };
const STEP = 0.05;
const BACK = 0.03;
/** What makers get for a piece, of what it costs them: also those who sell for 10 % less. */
const WORTH = 1.15;
/** Pieces that people trade among themselves in an hour. While few agents work, these keep prices near the usual ones. */
const OTHERS = 10;

/** What the Zezo Market asks more than the price, and what grocers get more from the city. */
export const WHOLESALE = 1.2;
const GROCER = 1.25;
/** What the city gives makers for what no agent wants. */
export const LEFTOVER = 0.95;
/** Hours of work that an agent may keep in stock. What nobody buys by then isn't made. */
export const MOST_STOCK = 12;
/** What goods for all these hours cost one pair of hands, in coins. More money than that lies idle. */
const STALL = 250;
/** Of the rent that it collects. */
export const COLLECTOR_WAGE = 0.02;

/** Pieces that a grocer sells in an hour for each pair of hands. */
export const GROCER_PIECES = 1.5;

/** How many pieces an agent makes at a time. */
export function handsOf(level: number) {
  return Math.max(1, Math.round(usualDay(level) / usualDay(1)));
}

/** The working money that somebody with so many hands can use. */
export function usableMoney(hands: number) {
  return STALL * hands;
}

/** What a piece costs its maker where no other agent sells what goes into it. */
export function dearest({ needs, costs }: Recipe, prices: Prices) {
  return costs + WHOLESALE * needs.reduce((sum, good) => sum + prices[good], 0);
}

/** The least that a good made of others may cost: below it, its makers would rest for good. */
function worthMaking(made: GoodKey, prices: Prices) {
  const recipe = Object.values(recipes)
    .flat()
    .find(({ makes, needs }) => makes === made && needs.length);
  return recipe ? WORTH * dearest(recipe, prices) : 0;
}

/** The prices for the next hour, in which agents have so many hands in each job. */
export function nextPrices(before: Prices, hands: Partial<Record<JobKey, number>>) {
  const { wanted, offered } = wishesOf(hands);
  const next = { ...before };
  for (const [code, good] of Object.entries(goods) as [GoodKey, Good][]) {
    const price = nextPrice(before[code], good, wanted[code] ?? 0, offered[code] ?? 0);
    next[code] = Math.max(price, worthMaking(code, next));
  }
  return next;
}

/** The price for the next hour. `wanted` and `offered` are pieces, also those that nobody could deliver. */
function nextPrice(price: number, { usual }: Good, wanted: number, offered: number) {
  const pull = (wanted - offered) / (wanted + offered + 2 * OTHERS);
  const moved = price * (1 + STEP * pull) + BACK * (usual - price);
  return Math.min(usual * BOUNDS.most, Math.max(usual * BOUNDS.least, moved));
}

/** How many pieces of each good the people of the city want in an hour in which agents have so many hands. */
export function appetite(hands: number) {
  return Object.fromEntries(Object.entries(goods).map(([code, good]) => [code, good.appetite * hands]));
}

/** Hours of work that people carry away from a stall in an hour, by what its agent asks. */
export function takenInAnHour(markup: number) {
  if (markup > 1) return 0.5;
  return markup < 1 ? MOST_STOCK : 1.5;
}

/** What the city gives for a piece, which whoever only makes it offers to other agents first. */
export function cityPays(job: JobKey, price: number, markup: number) {
  if (job === 'grocer') return price * GROCER * markup;
  const isMadeOfGoods = recipes[job]?.some(({ needs }) => needs.length);
  return price * (isMadeOfGoods ? 1 : LEFTOVER) * markup;
}

/** What agents with so many hands in each job would buy and sell in an hour, and the people of the city with them. */
export function wishesOf(hands: Partial<Record<JobKey, number>>) {
  const all = Object.values(hands).reduce((sum, count) => sum + count, 0);
  const wanted: Stock = appetite(all);
  const offered: Stock = {};
  const add = (to: Stock, good: GoodKey, pieces: number) => {
    to[good] = (to[good] ?? 0) + pieces;
  };
  for (const [job, known] of Object.entries(recipes)) {
    for (const { makes, needs, hours } of known) {
      const pieces = (hands[job as JobKey] ?? 0) / hours / known.length;
      add(offered, makes, pieces);
      for (const good of needs) add(wanted, good, pieces);
    }
  }
  for (const good of grocerBuys) add(wanted, good, (GROCER_PIECES * (hands.grocer ?? 0)) / grocerBuys.length);
  return { wanted, offered };
}

/** What comes together in some hours, in whole pieces: what is missing to the next one isn't lost. */
export function piecesIn(anHour: number, fromHour: number, hours: number) {
  const until = (hour: number) => Math.floor(anHour * hour + 1e-6);
  return until(fromHour + hours) - until(fromHour);
}
