import { stockRules } from '../../../records/money/stock-exchange.ts';
import type { Call, Player, Reading } from '../../define.ts';
import { need } from '../../define.ts';
import { coinsFor, sharesFor } from '../economy/markets/stocks.ts';

/** Purchases after this moment can't be sold yet. */
export function holdBegan({ now }: Reading) {
  return new Date(now.getTime() - stockRules.holdMinutes * 60_000);
}

export async function buyAt(call: Call, me: Player, symbol: string, coins: number, price: number) {
  const qty = sharesFor(coins, price);
  await call.pay(me.id, -coins, 'stocks');
  await call.all`insert into stock_positions values (${me.id}, ${symbol}, ${qty}, ${coins})
    on conflict (player, symbol) do update
    set qty = stock_positions.qty + excluded.qty, cost = stock_positions.cost + excluded.cost`;
  await call.insert('stock_trades', [
    { player: me.id, symbol, at: call.now, side: 'buy', qty, price, coins, profit: 0 },
  ]);
  return qty;
}

interface Position {
  qty: number;
  cost: number;
  /** Bought too recently to be sold. */
  fresh: number;
}

/** The oldest purchases are sold first, and recent ones can't be sold. */
export async function partFor(call: Reading, me: Player, symbol: string, part: number) {
  const position = await call.one<Position>`select qty, cost, (
      select coalesce(sum(qty), 0) from stock_trades
      where player = ${me.id} and symbol = ${symbol} and side = 'buy' and at > ${holdBegan(call)}
    ) as fresh from stock_positions where player = ${me.id} and symbol = ${symbol}`;
  need(position, 'no_position');
  const qty = position.qty * part;
  need(!position.fresh || qty <= position.qty - position.fresh, 'hold_15');
  return { qty, cost: Math.round(position.cost * part), isAll: part === 1 };
}

export async function sellAt(
  call: Call,
  me: Player,
  symbol: string,
  { qty, cost, isAll }: Awaited<ReturnType<typeof partFor>>,
  price: number,
) {
  const coins = coinsFor(qty, price);
  const profit = coins - cost;
  if (isAll) await call.all`delete from stock_positions where player = ${me.id} and symbol = ${symbol}`;
  else
    await call.all`update stock_positions set qty = qty - ${qty}, cost = cost - ${cost}
      where player = ${me.id} and symbol = ${symbol}`;
  await call.insert('stock_trades', [
    { player: me.id, symbol, at: call.now, side: 'sell', qty, price, coins, profit },
  ]);
  await call.pay(me.id, coins, 'stocks');
  return profit;
}
