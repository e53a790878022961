/** Settings for agents that trade stocks. */
import { TRADER_LIMITS, type TraderConfig } from '../../../../records/agents/work.ts';
import { type Holding, heldBy } from '../../../city/stock-exchange/agents-stocks.ts';
import { tradingHours } from '../../../city/stock-exchange/hours.ts';
import { priceForOrder } from '../../../city/stock-exchange/prices.ts';
import { realPrice } from '../../../city/stock-exchange/real-prices.ts';
import {
  amount,
  type Call,
  coins,
  int,
  type Json,
  json,
  need,
  proc,
  procAfterAsking,
  type Reading,
  unlessRefused,
} from '../../../define.ts';
import { ownWorker } from './jobs.ts';
import { sellHolding } from './trading.ts';
import { type Worker, workerOf } from './worker.ts';

/** Returns when the agent can start, or null if it can start now. */
export const agent_trader_set = proc({ p_agent: int, p_cfg: json }, async (call, { p_agent, p_cfg }) => {
  const { agent, job } = await ownWorker(call, p_agent);
  need(job === 'trader', 'no_job');
  const cfg = await limitsIn(call, p_cfg);
  await call.all`update agent_jobs set cfg = ${JSON.stringify(cfg)}, due_at = ${call.now} where agent = ${agent}`;
  return buysFrom(call, { agent, cfg });
});

/** When the agent can buy again (ISO 8601), or null for now. It waits for the exchange, and a while after each sale. */
export async function buysFrom(call: Reading, { agent, cfg }: Pick<Worker, 'agent' | 'cfg'>) {
  const free = await call.one<{ coins: Date | null; stocks: Date | null }>`
    select min(at) filter (where is_coin) as coins, min(at) filter (where not is_coin) as stocks
    from assets left join agent_stocks held on held.symbol = assets.symbol and agent = ${agent},
      lateral (select greatest(leaves_until, ${call.now}) as at) its
    where assets.symbol = any(${cfg?.symbols ?? []})`;
  const times = free?.coins ? [free.coins.getTime()] : [];
  if (free?.stocks) {
    const { isOpen, next } = await tradingHours({ one: call.one, now: free.stocks });
    times.push((isOpen ? free.stocks : next).getTime());
  }
  const first = Math.min(...times);
  return first > call.now.getTime() && times.length ? new Date(first).toISOString() : null;
}

async function limitsIn(call: Reading, input: Json): Promise<TraderConfig> {
  const { symbols, per_trade, max_total, tp, sl, dip, keep } = Object(input);
  const isList = Array.isArray(symbols) && symbols.length >= 1 && symbols.length <= TRADER_LIMITS.symbols;
  need(isList && new Set(symbols).size === symbols.length, 'bad_symbols');
  const found = await call.one<{ count: number }>`select count(*) from assets
    where symbol = any(${symbols.map(String)}) and kind <> 'index'`;
  need(found?.count === symbols.length, 'bad_symbol');
  need(coins(per_trade) && coins(max_total) && amount(keep), 'bad_limits');
  need(per_trade >= TRADER_LIMITS.per_trade && max_total >= per_trade, 'bad_limits');
  need([tp, sl, dip].every(isPercent), 'bad_limits');
  return { symbols: symbols.map(String), per_trade, max_total, tp, sl, dip, keep };
}

function isPercent(value: unknown) {
  return typeof value === 'number' && value >= 0 && value <= 1000;
}

async function sellable(call: Reading, agent: number): Promise<Holding[]> {
  const holdings = await heldBy(call, await ownWorker(call, agent));
  const ripe = holdings.filter(({ isFresh }) => !isFresh);
  need(ripe.length || !holdings.length, 'hold_15');
  const { isOpen } = await tradingHours(call);
  const open = ripe.filter(({ is_coin }) => is_coin || isOpen);
  need(open.length || !ripe.length, 'no_price');
  return open;
}

/** Sells all it can. Returns the symbols that are left: just bought, on a closed exchange or without a price. */
export const agent_trader_sell_all = procAfterAsking(
  { p_agent: int },
  async (settings, { p_agent }, _account, read) => {
    if (!settings.stockPrices) return;
    const prices = new Map<string, number>();
    for (const { symbol } of await read((call) => sellable(call, p_agent)))
      prices.set(symbol, (await unlessRefused(realPrice(settings, { p_sym: symbol }))) ?? 0);
    need(!prices.size || [...prices.values()].some(Boolean), 'no_price');
    return prices;
  },
  sellAll,
);

async function sellAll(call: Call, { p_agent }: { p_agent: number }, marketPrices?: Map<string, number>) {
  for (const holding of await sellable(call, p_agent)) {
    // The market has no price, or the agent has bought it in the meantime.
    if (marketPrices && !marketPrices.get(holding.symbol)) continue;
    const worker = await workerOf(call, p_agent);
    const price = await priceForOrder(call, holding.symbol, marketPrices?.get(holding.symbol));
    if (worker) await sellHolding(call, worker, holding, { price, isWanted: true });
  }
  const left = await heldBy(call, await ownWorker(call, p_agent));
  return left.map(({ symbol }) => symbol);
}
