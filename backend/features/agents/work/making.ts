/** Agents make and sell goods in their stalls: for an hour per turn, or for several after downtime. */
import type { GoodKey } from '../../../../records/agents/work.ts';
import {
  cityPays,
  GROCER_PIECES,
  hourlySales,
  MAX_STOCK_HOURS,
  maxCostOf,
  type Prices,
  piecesIn,
} from '../../../city/economy/markets/goods.ts';
import { grocerBuys, type Recipe, recipes } from '../../../content/agents/work.ts';
import type { Call } from '../../../define.ts';
import { buyFrom, buyWholesale, sellersOf } from './buying.ts';
import { eventBy, inHundredths, logEvent, removeStock, type Worker } from './worker.ts';

export interface Shift {
  prices: Prices;
  /** Hours in this job before the shift. They keep parts of pieces from getting lost between shifts. */
  from: number;
  hours: number;
}

/** Pieces that one pair of hands makes or sells per hour. */
function pace({ job }: Worker) {
  const [recipe] = recipes[job] ?? [];
  return recipe ? 1 / recipe.hours : GROCER_PIECES;
}

/** Sells to the city's people since the last turn. Returns the number of pieces. */
export function sellToCity(call: Call, worker: Worker, { prices, from, hours }: Shift) {
  let left = piecesIn(hourlySales(worker.markup) * worker.hands * pace(worker), from, hours);
  let sold = 0;
  for (const [good, count] of Object.entries(worker.stock) as [GoodKey, number][]) {
    const qty = Math.min(count, left);
    if (!qty) continue;
    left -= qty;
    sold += qty;
    sellPieces(call, worker, good, qty, cityPays(worker.job, prices[good], worker.markup));
  }
  return sold;
}

export function sellPieces(call: Call, worker: Worker, good: GoodKey, qty: number, each: number) {
  const amount = inHundredths(qty * each);
  worker.cash = inHundredths(worker.cash + amount);
  removeStock(worker, good, qty);
  logEvent(worker, eventBy(call, worker, { kind: 'zezo', good, qty, amount }));
}

export async function work(call: Call, worker: Worker, shift: Shift) {
  if (worker.job === 'grocer') return fillStall(call, worker, shift);
  const jobRecipes = recipes[worker.job] ?? [];
  for (const [index, recipe] of jobRecipes.entries()) {
    const anHour = worker.hands / recipe.hours / jobRecipes.length;
    await make(call, worker, recipe, piecesIn(anHour, shift.from + index, shift.hours), shift.prices);
  }
}

function roomFor(worker: Worker) {
  const pieces = Object.values(worker.stock).reduce((sum, count) => sum + count, 0);
  return Math.max(0, Math.floor(MAX_STOCK_HOURS * worker.hands * pace(worker)) - pieces);
}

/** Makes as much as room and money allow, but nothing that would sell at a loss. */
async function make(call: Call, worker: Worker, recipe: Recipe, pieces: number, prices: Prices) {
  const { makes, needs, costs } = recipe;
  const each = maxCostOf(recipe, prices);
  const possible = Math.min(pieces, roomFor(worker), Math.floor(worker.cash / each));
  if (possible < 1) return;
  const brings = cityPays(worker.job, prices[makes], Math.min(1, worker.markup));
  const sellers = await sellersOfAll(call, worker, needs);
  const count = brings > each ? possible : Math.min(possible, cheapSets(sellers, prices, brings - costs));
  if (!count) return;
  for (const [good, workers] of sellers) {
    const got = await buyFrom(call, worker, workers, { good, count, price: prices[good] });
    buyWholesale(call, worker, good, count - got, prices[good]);
  }
  const amount = inHundredths(count * costs);
  worker.cash = inHundredths(worker.cash - amount);
  worker.stock[makes] = (worker.stock[makes] ?? 0) + count;
  worker.made += count;
  logEvent(worker, eventBy(call, worker, { kind: 'make', good: makes, qty: count, amount }));
}

async function sellersOfAll(call: Call, worker: Worker, needs: GoodKey[]) {
  const sellers = new Map<GoodKey, Worker[]>();
  for (const good of needs) sellers.set(good, await sellersOf(call, worker, good));
  return sellers;
}

/** How many full sets of ingredients other agents sell, if a set costs less than `most`. */
function cheapSets(sellers: Map<GoodKey, Worker[]>, prices: Prices, most: number) {
  if (!sellers.size) return 0;
  const offers = [...sellers].map(([good, workers]) => ({
    count: workers.reduce((sum, { stock }) => sum + (stock[good] ?? 0), 0),
    price: prices[good] * Math.max(1, ...workers.map(({ markup }) => markup)),
  }));
  const price = offers.reduce((sum, offer) => sum + offer.price, 0);
  return price < most ? Math.min(...offers.map(({ count }) => count)) : 0;
}

/** Stocks a grocer's stall with equal numbers of each good, and buys more of the next if one is sold out. */
async function fillStall(call: Call, worker: Worker, { prices, from, hours }: Shift) {
  const all = piecesIn(GROCER_PIECES * worker.hands, from, hours);
  let left = Math.min(all, roomFor(worker));
  for (const [index, good] of grocerBuys.entries()) {
    const count = Math.ceil(left / (grocerBuys.length - index));
    if (!count) return;
    const sellers = await sellersOf(call, worker, good);
    const got = await buyFrom(call, worker, sellers, { good, count, price: prices[good] });
    if (got) worker.stock[good] = (worker.stock[good] ?? 0) + got;
    left -= got;
  }
}
