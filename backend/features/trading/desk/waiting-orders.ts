/** Carries out orders that have reached their price, even while the player is away. */
import type { DeskOrder } from '../../../../records/trading/desk.ts';
import { tryAllOrEach } from '../../../database/batches.ts';
import { type Call, every, everyWithContext } from '../../../define.ts';
import { carryOut, type DealRequest, type StoredDeal } from './deals.ts';
import { notifyFollowers } from './following.ts';

/** Uses small batches, so that others don't have to wait. */
const BATCH_SIZE = 15;
const SECONDS = 10;

/** A price that may have triggered orders. */
interface Move {
  id: number;
  symbol: string;
  at: Date;
  price: number;
}

interface DueOrder {
  /** Null for a short position that has lost everything. It is closed without an order. */
  id: number | null;
  player: string;
  kind: DeskOrder['kind'] | null;
  amount: number | null;
}

export const waitingOrders = everyWithContext(SECONDS, async ({ settings, atomic }) => {
  if (settings.vobbleOff) return;
  const next = Date.now() + SECONDS * 1000;
  while ((await atomic(carryOutNext)) && Date.now() < next);
});

/** Prices aren't processed while `vobbleOff` disables the trading games, so old ones are deleted. */
export const forgottenMoves = every(86_400, (call) => {
  return call.all`delete from desk_moves where at < ${call.now}::timestamptz - interval '1 day'`;
});

/** Carries out the next orders. Returns whether there may be more. */
export async function carryOutNext(call: Call) {
  const move = await call.one<Move>`select id, symbol, at, price from desk_moves order by id limit 1`;
  if (!move) return false;
  if (!(await carryOutAt(call, move))) await call.all`delete from desk_moves where id = ${move.id}`;
  return true;
}

/** Carries out due orders before their player trades, who could otherwise see the next price and win every time. */
export async function carryOutDue(call: Call, player: string) {
  const moves = await call.all<Move>`select id, symbol, at, price from desk_moves where symbol in (
      select symbol from desk_orders where player = ${player} and status = 'open'
      union all select symbol from desk_positions where player = ${player} and side = 'short'
    ) order by id`;
  for (const move of moves) while (await carryOutAt(call, move, player));
}

/** Returns whether there was anything to do. */
async function carryOutAt(call: Call, move: Move, player: string | null = null) {
  const due = await dueAt(call, move, player);
  if (!due.length) return false;
  return tryAllOrEach(call, `execute an order for ${move.symbol}`, due, async (some) => {
    const requests = some.map((order) => dealFor(order, move));
    const results = await carryOut(call, requests);
    await closeOrders(call, some, results);
    await notifyFollowers(call, requests, results);
  });
}

/** One order per player, as each changes the account for the next one. */
async function dueAt(call: Call, { symbol, at, price }: Move, player: string | null) {
  const due = await call.all<DueOrder>`
    (select id, player, kind, amount from desk_orders
      where symbol = ${symbol} and status = 'open' and kind <> 'take_profit' and trigger_price >= ${price}
        and created_at <= ${at} and player = coalesce(${player}, player) order by trigger_price desc limit ${BATCH_SIZE})
    union all
    (select id, player, kind, amount from desk_orders
      where symbol = ${symbol} and status = 'open' and kind = 'take_profit' and trigger_price <= ${price}
        and created_at <= ${at} and player = coalesce(${player}, player) order by trigger_price limit ${BATCH_SIZE})
    union all
    (select null, player, null, null from desk_positions
      where symbol = ${symbol} and side = 'short' and avg_price <= ${price}::float / 2 and opened_at <= ${at}
        and player = coalesce(${player}, player) limit ${BATCH_SIZE})`;
  const first = new Map(due.reverse().map((order) => [order.player, order]));
  return [...first.values()].slice(0, BATCH_SIZE);
}

function dealFor({ player, kind, amount }: DueOrder, { symbol, price }: Move): DealRequest {
  const deal = { player, symbol, price };
  if (kind === null) return { ...deal, action: 'cover' };
  if (kind === 'limit_buy') return { ...deal, action: 'buy', amount, via: 'limit' };
  return { ...deal, action: 'sell', via: kind };
}

function closeOrders(call: Call, due: DueOrder[], results: (StoredDeal | string)[]) {
  const closed = due.map(({ id }, index) => {
    const result = results[index];
    return typeof result === 'object' ? { id, status: 'done', trade: result.id } : { id, status: 'failed' };
  });
  return call.all`update desk_orders set status = closed.status, trade = closed.trade, closed_at = ${call.now}
    from json_to_recordset(${JSON.stringify(closed)}) as closed (id int, status text, trade bigint)
    where desk_orders.id = closed.id`;
}
