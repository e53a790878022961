/** Agents trade stocks for their owners. They check the market every few minutes. */
import { type TraderConfig, workRules } from '../../../../records/agents/work.ts';
import { DAY, MINUTE } from '../../../../records/time.ts';
import { playerOf } from '../../../city/coins/debts.ts';
import { coinsFor } from '../../../city/economy/markets/stocks.ts';
import { diceOf, pick } from '../../../city/founding/dice.ts';
import { inform } from '../../../city/players/notices.ts';
import {
  buyForAgent,
  type Holding,
  heldBy,
  sellOfAgent,
} from '../../../city/stock-exchange/agents-stocks.ts';
import { tradingHours } from '../../../city/stock-exchange/hours.ts';
import { priceForOrder } from '../../../city/stock-exchange/prices.ts';
import { realPrice } from '../../../city/stock-exchange/real-prices.ts';
import { withdrawNotices } from '../../../city/withdraw-notices.ts';
import { tryOrLog } from '../../../database/batches.ts';
import { type Call, everyWithContext, type Reading, unlessRefused } from '../../../define.ts';
import { findPlace } from './places.ts';
import { eventBy, logEvent, saveWorker, type Worker, workerOf } from './worker.ts';

interface Order {
  symbol: string;
  side: 'buy' | 'sell';
}

export const stockTraders = everyWithContext(30, async ({ settings, atomic }) => {
  const due = await atomic(
    (call) => call.all<{ agent: number }>`select agent from agent_jobs
      where active and due_at <= ${call.now} and job = 'trader' order by due_at`,
  );
  for (const { agent } of due) await tryOrLog(`trade for agent ${agent}`, tradeFor(agent));

  async function tradeFor(agent: number) {
    let hasTraded = false;
    for (const order of await atomic((call) => nextOrders(call, agent))) {
      if (hasTraded && order.side === 'buy') return;
      const marketPrice = realPrice(settings, { p_sym: order.symbol });
      // Refused if the market has no price now, or if the owner has spent the coins.
      const isDone = await unlessRefused(
        marketPrice.then((price) => atomic((call) => carryOut(call, agent, order, price))),
      );
      hasTraded ||= Boolean(isDone);
    }
  }
});

/** The agent's next orders, based on the last known prices: all sales, and two candidates for one purchase. */
async function nextOrders(call: Call, agent: number): Promise<Order[]> {
  await call.all`update agent_jobs set due_at = ${new Date(call.now.getTime() + workRules.tradingMinutes * MINUTE)} where agent = ${agent}`;
  const worker = await workerOf(call, agent);
  if (!worker?.active || !worker.cfg || worker.status === 'paused') return [];
  await findPlace(call, worker);
  const { isOpen } = await tradingHours(call);
  const holdings = await heldBy(call, worker);
  const { cfg } = worker;
  const sales = holdings.filter((holding) => (isOpen || holding.is_coin) && isDone(holding, cfg));
  const wishes = await wishesOf(call, worker, holdings, isOpen);
  // Tries only one other stock if the market has no price for the first, as it may have none at all.
  const [first, ...others] = wishes.filter((wish) => !sales.some(({ symbol }) => symbol === wish.symbol));
  return [
    ...sales.map(({ symbol }) => ({ symbol, side: 'sell' as const })),
    ...[first, pick(others, diceOf(call))].flatMap((wish) =>
      wish ? { symbol: wish.symbol, side: 'buy' as const } : [],
    ),
  ];
}

/** Whether a stock has gained or lost enough to sell it. 0 % means no limit. */
function isDone({ qty, cost, price, isFresh }: Holding, { tp, sl }: TraderConfig) {
  const percent = (100 * (coinsFor(qty, price) - cost)) / cost;
  return !isFresh && ((tp > 0 && percent >= tp) || (sl > 0 && percent <= -sl));
}

/** Stocks that are cheap enough to buy, first those that the agent has the least of. */
async function wishesOf(call: Reading, worker: Worker, holdings: Holding[], isOpen: boolean) {
  const { agent, cfg } = worker;
  if (!cfg || !(await hasRoom(call, worker, holdings))) return [];
  const yesterday = new Date(call.now.getTime() - DAY);
  return call.all<{ symbol: string }>`
    select assets.symbol from assets left join agent_stocks held on held.symbol = assets.symbol and agent = ${agent},
      lateral (select price_at(assets.symbol, ${call.now}) as price) its,
      lateral (select greatest(max(asset_prices.price), price_at(assets.symbol, ${yesterday})) as highest
        from asset_prices where asset_prices.symbol = assets.symbol and slot > ${yesterday}) day
    where assets.symbol = any(${cfg.symbols}) and kind <> 'index' and (is_coin or ${isOpen})
      and coalesce(leaves_until <= ${call.now}, true) and price <= highest * ${1 - cfg.dip / 100}::float
    order by coalesce(cost, 0), price / highest, assets.symbol`;
}

/** Whether the owner's limits allow another purchase. */
async function hasRoom(call: Reading, { owner, cfg }: Worker, holdings: Holding[]) {
  if (!cfg) return false;
  const { balance } = await playerOf(call, owner);
  const spent = holdings.reduce((sum, { cost }) => sum + cost, 0);
  return balance - cfg.per_trade >= cfg.keep && spent + cfg.per_trade <= cfg.max_total;
}

/** Returns whether it has traded. */
async function carryOut(call: Call, agent: number, { symbol, side }: Order, marketPrice?: number) {
  const worker = await workerOf(call, agent);
  if (!worker?.active || !worker.cfg) return false;
  const holdings = await heldBy(call, worker);
  // The owner may have spent coins while the market was asked for the price.
  if (side === 'buy' && !(await hasRoom(call, worker, holdings))) return false;
  const price = await priceForOrder(call, symbol, marketPrice);
  if (side === 'buy') {
    const coins = worker.cfg.per_trade;
    await buyForAgent(call, worker, { symbol, coins, price });
    logEvent(worker, eventBy(call, worker, { kind: 'stock_buy', good: symbol, amount: coins }));
    await saveWorker(call, worker, { trades: 1 });
    return true;
  }
  const holding = holdings.find((each) => each.symbol === symbol);
  if (!holding) return false;
  const profit = await sellHolding(call, worker, holding, { price, isWanted: false });
  await notifyOwner(call, worker, symbol, profit);
  return true;
}

export async function sellHolding(
  call: Call,
  worker: Worker,
  holding: Holding,
  terms: { price: number; isWanted: boolean },
) {
  const { coins, profit } = await sellOfAgent(call, { id: worker.owner }, holding, terms);
  const sale = { good: holding.symbol, amount: coins, note: signed(profit) };
  logEvent(worker, eventBy(call, worker, { kind: 'stock_sell', ...sale }));
  await saveWorker(call, worker, { payout: profit, trades: 1 });
  return profit;
}

function signed(coins: number) {
  return `${coins < 0 ? '-' : '+'}${Math.abs(coins).toLocaleString('en-US')}`;
}

async function notifyOwner(call: Call, { agent, name, owner }: Worker, symbol: string, profit: number) {
  const about = `agent ${agent} sold ${symbol}`;
  await withdrawNotices(call, about);
  const text = `${profit < 0 ? '📉' : '📈'} ${name} sold ${symbol} for you: ${signed(profit)} ¢`;
  await inform(call, [owner], { about, text, screen: 'agentwork' });
}
