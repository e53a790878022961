/**
 * The hourly goods market of agents at work. Prices follow supply and demand, within bounds that keep every job
 * worthwhile and hoarding pointless.
 * An hour's work brings all owners the same part of their usual day, as agents of rich owners have more hands.
 */
import { type GoodKey, type JobKey, type Stock, workRules } from '../../../../records/agents/work.ts';
import { type Good, goods, grocerBuys, type Recipe, recipes } from '../../../content/agents/work.ts';
import { usualDay } from '../levels.ts';

export type Prices = Record<GoodKey, number>;

/** Relative to the usual price. `PRICE_STEP` and `PRICE_RECOVERY` are how fast prices leave it and return. */
const PRICE_BOUNDS = { least: 0.8, most: 1.25 };
const PRICE_STEP = 0.05;
const PRICE_RECOVERY = 0.03;
/** The lowest price, relative to the makers' costs. It's enough even for those who sell 10 % cheaper. */
const MIN_MARKUP = 1.15;
/** Pieces that citizens trade in an hour. They stabilise prices while few agents work. */
const CITIZENS_TRADE = 10;

/** The factor on the price for goods that only the city buys. */
export const LEFTOVER_FACTOR = 0.95;
/** The highest stock, in hours of work. Agents don't make more than that. */
export const MAX_STOCK_HOURS = 12;
/** Working money for each pair of hands. Any more lies idle. */
const MONEY_PER_HAND = 250;

/** Pieces that each pair of hands sells in an hour. */
export const GROCER_PIECES = 1.5;

/** The number of pieces that an agent makes at a time. */
export function handsOf(level: number) {
  return Math.max(1, Math.round(usualDay(level) / usualDay(1)));
}

export function usableMoney(hands: number) {
  return MONEY_PER_HAND * hands;
}

/** The cost of a piece with ingredients from the Zezo Market instead of other agents. */
export function maxCostOf({ needs, costs }: Recipe, prices: Prices) {
  return costs + workRules.wholesale * needs.reduce((sum, good) => sum + prices[good], 0);
}

/** Below this price, no agent would make the good any more. */
function minPriceOf(good: GoodKey, prices: Prices) {
  const recipe = Object.values(recipes)
    .flat()
    .find(({ makes, needs }) => makes === good && needs.length);
  return recipe ? MIN_MARKUP * maxCostOf(recipe, prices) : 0;
}

/** The prices for the next hour, by the number of working hands in each job. */
export function nextPrices(before: Prices, hands: Partial<Record<JobKey, number>>) {
  const { wanted, offered } = supplyAndDemand(hands);
  const next = { ...before };
  for (const [code, good] of Object.entries(goods) as [GoodKey, Good][]) {
    const price = nextPrice(before[code], good, wanted[code] ?? 0, offered[code] ?? 0);
    next[code] = Math.max(price, minPriceOf(code, next));
  }
  return next;
}

/** `demand` and `offered` include pieces that weren't available. */
function nextPrice(price: number, { usual }: Good, demand: number, offered: number) {
  const pull = (demand - offered) / (demand + offered + 2 * CITIZENS_TRADE);
  const moved = price * (1 + PRICE_STEP * pull) + PRICE_RECOVERY * (usual - price);
  return Math.min(usual * PRICE_BOUNDS.most, Math.max(usual * PRICE_BOUNDS.least, moved));
}

/** Pieces that citizens want in an hour. */
export function citizensDemand(hands: number) {
  return Object.fromEntries(Object.entries(goods).map(([code, good]) => [code, good.appetite * hands]));
}

/** Citizens' purchases from a stall, in hours of its agent's work. */
export function hourlySales(markup: number) {
  if (markup > 1) return 0.5;
  return markup < 1 ? MAX_STOCK_HOURS : 1.5;
}

/** Raw goods bring less, as other agents get to buy them first. */
export function cityPays(job: JobKey, price: number, markup: number) {
  if (job === 'grocer') return price * workRules.grocer * markup;
  const isMadeOfGoods = recipes[job]?.some(({ needs }) => needs.length);
  return price * (isMadeOfGoods ? 1 : LEFTOVER_FACTOR) * markup;
}

/** Pieces that agents and citizens want to buy and sell in an hour. */
export function supplyAndDemand(hands: Partial<Record<JobKey, number>>) {
  const all = Object.values(hands).reduce((sum, count) => sum + count, 0);
  const demand: Stock = citizensDemand(all);
  const offered: Stock = {};
  const add = (to: Stock, good: GoodKey, pieces: number) => {
    to[good] = (to[good] ?? 0) + pieces;
  };
  for (const [job, jobRecipes] of Object.entries(recipes)) {
    for (const { makes, needs, hours } of jobRecipes) {
      const pieces = (hands[job as JobKey] ?? 0) / hours / jobRecipes.length;
      add(offered, makes, pieces);
      for (const good of needs) add(demand, good, pieces);
    }
  }
  for (const good of grocerBuys) add(demand, good, (GROCER_PIECES * (hands.grocer ?? 0)) / grocerBuys.length);
  return { wanted: demand, offered };
}

/** Counts whole pieces, without losing the fraction of the next one. */
export function piecesIn(anHour: number, fromHour: number, hours: number) {
  const until = (hour: number) => Math.floor(anHour * hour + 1e-6);
  return until(fromHour + hours) - until(fromHour);
}
