/** Stocks that agents have bought with their owners' coins. They are separate from the players' own. */
import { DAY } from '../../../records/time.ts';
import type { Call, Player, Reading } from '../../define.ts';
import { coinsFor, sharesFor } from '../economy/markets/stocks.ts';
import { holdBegan } from './orders.ts';

/** An agent doesn't buy a stock again for this long after a loss, or if its owner wanted the sale. */
const REBUY_DELAY = DAY;

export interface Holding {
  agent: number;
  symbol: string;
  qty: number;
  cost: number;
  /** The last known price. */
  price: number;
  /** Bought too recently to be sold. */
  isFresh: boolean;
  is_coin: boolean;
}

export function holdingsOf(call: Reading, owner: string) {
  return call.all<Holding>`select agent, symbol, qty, cost, price_at(symbol, ${call.now})::float as price,
      bought_at > ${holdBegan(call)} as "isFresh", is_coin
    from agent_stocks join assets using (symbol) join agents on agents.id = agent
    where owner = ${owner} and qty > 0 order by agent, bought_at, symbol`;
}

export async function heldBy(call: Reading, { agent, owner }: { agent: number; owner: string }) {
  return (await holdingsOf(call, owner)).filter((holding) => holding.agent === agent);
}

export async function buyForAgent(
  call: Call,
  { agent, owner }: { agent: number; owner: string },
  { symbol, coins, price }: { symbol: string; coins: number; price: number },
) {
  await call.pay(owner, -coins, 'agent stocks');
  await call.all`insert into agent_stocks as known (agent, symbol, qty, cost, bought_at)
    values (${agent}, ${symbol}, ${sharesFor(coins, price)}, ${coins}, ${call.now})
    on conflict (agent, symbol) do update
    set qty = known.qty + excluded.qty, cost = known.cost + excluded.cost, bought_at = excluded.bought_at`;
}

export async function sellOfAgent(
  call: Call,
  owner: Pick<Player, 'id'>,
  { agent, symbol, qty, cost }: Holding,
  { price, isWanted }: { price: number; isWanted: boolean },
) {
  const coins = coinsFor(qty, price);
  const profit = coins - cost;
  const leaves = profit < 0 || isWanted ? new Date(call.now.getTime() + REBUY_DELAY) : call.now;
  await call.all`update agent_stocks set qty = 0, cost = 0, leaves_until = ${leaves}
    where agent = ${agent} and symbol = ${symbol}`;
  if (coins) await call.pay(owner.id, coins, 'agent stocks');
  return { coins, profit };
}
