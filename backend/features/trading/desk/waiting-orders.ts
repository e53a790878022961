/** Carries out what waits for a price, also while its player is away. */
import type { DeskOrder } from '../../../../records/trading/desk.ts';
import { tryAllOrEach } from '../../../database/batches.ts';
import { type Call, every, everyRound } from '../../../define.ts';
import { type Asked, carryOut, type Traded } from './deals.ts';
import { tellFollowers } from './following.ts';

/** Nobody else is answered meanwhile, so it is done in small steps, and others get their turn in between. */
const AT_ONCE = 15;
const SECONDS = 10;

/** A price that something has waited for. */
interface Move {
  id: number;
  symbol: string;
  at: Date;
  price: number;
}

interface Due {
  /** None for a short position of which nothing is left: it is closed without an order. */
  id: number | null;
  player: string;
  kind: DeskOrder['kind'] | null;
  amount: number | null;
}

export const waitingOrders = everyRound(SECONDS, async ({ settings, atomic }) => {
  if (settings.vobbleOff) return;
  const next = Date.now() + SECONDS * 1000;
  while ((await atomic(carryOutNext)) && Date.now() < next);
});

/** While the games are switched off, nobody carries out what prices reach. */
export const forgottenMoves = every(86_400, (call) => {
  return call.all`delete from desk_moves where at < ${call.now}::timestamptz - interval '1 day'`;
});

/** Takes the next ones; tells whether there may be more. */
export async function carryOutNext(call: Call) {
  const move = await call.one<Move>`select id, symbol, at, price from desk_moves order by id limit 1`;
  if (!move) return false;
  if (!(await carryOutAt(call, move))) await call.all`delete from desk_moves where id = ${move.id}`;
  return true;
}

/**
 * Carries out all that is due of a player who is about to trade. Whoever could first pay for it, or put more into what it
 * sells, would look at the next price, and win every time.
 */
export async function carryOutDue(call: Call, player: string) {
  const moves = await call.all<Move>`select id, symbol, at, price from desk_moves where symbol in (
      select symbol from desk_orders where player = ${player} and status = 'open'
      union all select symbol from desk_positions where player = ${player} and side = 'short'
    ) order by id`;
  for (const move of moves) while (await carryOutAt(call, move, player));
}

/** Tells whether there was anything to do. */
async function carryOutAt(call: Call, move: Move, player: string | null = null) {
  const due = await dueAt(call, move, player);
  if (!due.length) return false;
  return tryAllOrEach(call, `carry out an order for ${move.symbol}`, due, async (some) => {
    const asked = some.map((order) => dealFor(order, move));
    const results = await carryOut(call, asked);
    await closeOrders(call, some, results);
    await tellFollowers(call, asked, results);
  });
}

/** One for each player: the next step finds what the first one has left of the account. */
async function dueAt(call: Call, { symbol, at, price }: Move, player: string | null) {
  const due = await call.all<Due>`
    (select id, player, kind, amount from desk_orders
      where symbol = ${symbol} and status = 'open' and kind <> 'take_profit' and trigger_price >= ${price}
        and created_at <= ${at} and player = coalesce(${player}, player) order by trigger_price desc limit ${AT_ONCE})
    union all
    (select id, player, kind, amount from desk_orders
      where symbol = ${symbol} and status = 'open' and kind = 'take_profit' and trigger_price <= ${price}
        and created_at <= ${at} and player = coalesce(${player}, player) order by trigger_price limit ${AT_ONCE})
    union all
    (select null, player, null, null from desk_positions
      where symbol = ${symbol} and side = 'short' and avg_price <= ${price}::float / 2 and opened_at <= ${at}
        and player = coalesce(${player}, player) limit ${AT_ONCE})`;
  const first = new Map(due.reverse().map((order) => [order.player, order]));
  return [...first.values()].slice(0, AT_ONCE);
}

function dealFor({ player, kind, amount }: Due, { symbol, price }: Move): Asked {
  const deal = { player, symbol, price };
  if (kind === null) return { ...deal, action: 'cover' };
  if (kind === 'limit_buy') return { ...deal, action: 'buy', amount, via: 'limit' };
  return { ...deal, action: 'sell', via: kind };
}

function closeOrders(call: Call, due: Due[], results: (Traded | string)[]) {
  const closed = due.map(({ id }, index) => {
    const result = results[index];
    return typeof result === 'object' ? { id, status: 'done', trade: result.id } : { id, status: 'failed' };
  });
  return call.all`update desk_orders set status = closed.status, trade = closed.trade, closed_at = ${call.now}
    from json_to_recordset(${JSON.stringify(closed)}) as closed (id int, status text, trade bigint)
    where desk_orders.id = closed.id`;
}
