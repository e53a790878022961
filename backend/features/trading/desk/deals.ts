/** Carries out trades of several players together, as many orders can wait for the same price. */
import { dayOf } from '../../../../records/day.ts';
import { MINUTE } from '../../../../records/time.ts';
import { BELL_BONUS, BELL_MINUTES, type DeskTrade } from '../../../../records/trading/desk.ts';
import { tradingHours } from '../../../city/stock-exchange/hours.ts';
import type { Call } from '../../../define.ts';
import { cashOf, movePoints } from './accounts.ts';
import { close, type Deal, type DealResult, nothingHeld, open, opens, type Position } from './deal.ts';
import { valueAccounts } from './values.ts';

export interface DealRequest extends Deal {
  player: string;
  symbol: string;
  via?: DeskTrade['via'];
}

export interface StoredDeal extends DealResult {
  id: number;
}

type Side = 'long' | 'short';
type OwnedPosition = Position & { player: string; symbol: string; side: Side; opened_at: Date };

export function sideOf({ action }: Pick<Deal, 'action'>): Side {
  return action === 'buy' || action === 'sell' ? 'long' : 'short';
}

/** Takes one trade per player at most. Returns the results in the same order, with a code for each refused trade. */
export async function carryOut(call: Call, requests: DealRequest[]): Promise<(StoredDeal | string)[]> {
  const players = requests.map(({ player }) => player);
  const cash = await cashOf(call, players);
  const positions = await positionsOf(call, requests);
  const paid = await bonusesToday(call, players);
  const { opened, isOpen } = await tradingHours(call);
  const isBell = isOpen && call.now.getTime() - opened.getTime() < BELL_MINUTES * MINUTE;

  const results = requests.map((deal) => {
    const position = positions.get(deal.player) ?? nothingHeld;
    return opens(deal)
      ? open(deal, position, cash.get(deal.player) ?? 0, isBell)
      : close(deal, position, BELL_BONUS - (paid.get(deal.player) ?? 0));
  });
  const done = requests.flatMap((deal, index) => {
    const result = results[index];
    const since = positions.get(deal.player)?.opened_at;
    return result && typeof result !== 'string' ? { deal, result, since } : [];
  });
  await saveDeals(call, done);
  const bonuses = done.map(({ deal: { player }, result }) => ({ player, points: result.bonus }));
  if (bonuses.some(({ points }) => points)) await movePoints(call, bonuses);
  const ids = await recordTrades(call, done);
  await valueAccounts(
    call,
    done.map(({ deal }) => deal.player),
  );
  return results.map((result, index) =>
    typeof result === 'string' ? result : { ...result, id: ids.get(players[index] ?? '') ?? 0 },
  );
}

async function positionsOf(call: Call, requests: DealRequest[]) {
  const keys = requests.map((deal) => ({ player: deal.player, symbol: deal.symbol, side: sideOf(deal) }));
  const positions = await call.all<OwnedPosition>`select desk_positions.* from desk_positions
    join json_to_recordset(${JSON.stringify(keys)}) as wanted (player text, symbol text, side text)
      using (player, symbol, side)`;
  return new Map(positions.map((position) => [position.player, position]));
}

async function bonusesToday(call: Call, players: string[]) {
  const paid = await call.all<{
    player: string;
    bonus: number;
  }>`select player, sum(bonus) as bonus from desk_trades
    where player = any(${players}) and bonus > 0 and (at at time zone 'Europe/Amsterdam')::date = ${dayOf(call.now)}
    group by player`;
  return new Map(paid.map(({ player, bonus }) => [player, bonus]));
}

interface FinishedDeal {
  deal: DealRequest;
  result: DealResult;
  since: Date | undefined;
}

async function saveDeals(call: Call, done: FinishedDeal[]) {
  const rows = done.map(({ deal: { player, symbol, ...deal }, result, since }) => ({
    player,
    symbol,
    side: sideOf(deal),
    opened_at: since ?? call.now,
    ...result.left,
    cash: result.cash,
    pnl: result.pnl ?? 0,
  }));
  const left = JSON.stringify(rows.filter(({ qty }) => qty > 0));
  const closed = JSON.stringify(rows.filter(({ qty }) => qty <= 0));
  await call.all`update desk_accounts set cash = desk_accounts.cash + changes.cash, realized = realized + pnl, fills = fills + 1
    from json_to_recordset(${JSON.stringify(rows)}) as changes (player text, cash float, pnl float)
    where desk_accounts.player = changes.player`;
  await call.all`insert into desk_positions
    select * from json_populate_recordset(null::desk_positions, ${left})
    on conflict (player, symbol, side) do update set qty = excluded.qty, avg_price = excluded.avg_price,
      bell_qty = excluded.bell_qty, bell_cost = excluded.bell_cost`;
  await call.all`delete from desk_positions
    using json_to_recordset(${closed}) as gone (player text, symbol text, side text)
    where (desk_positions.player, desk_positions.symbol, desk_positions.side) = (gone.player, gone.symbol, gone.side)`;
  // Cancels the orders that would have sold this position. Otherwise, they would sell the next one.
  await call.all`update desk_orders set status = 'cancelled', closed_at = ${call.now}
    from json_to_recordset(${closed}) as gone (player text, symbol text, side text)
    where status = 'open' and kind <> 'limit_buy' and side = 'long'
      and desk_orders.player = gone.player and desk_orders.symbol = gone.symbol`;
}

async function recordTrades(call: Call, done: FinishedDeal[]) {
  const rows = done.map(({ deal, result, since }) => ({
    player: deal.player,
    symbol: deal.symbol,
    action: deal.action,
    via: deal.via ?? null,
    amount: result.amount,
    qty: result.qty,
    price: deal.price,
    pnl: result.pnl,
    pnl_pct: result.pnl === null ? null : (100 * result.pnl) / result.amount,
    bonus: result.bonus,
    opened_at: opens(deal) ? null : since,
  }));
  const recorded = await call.all<{ id: number; player: string }>`
    insert into desk_trades (player, at, symbol, action, via, amount, qty, price, pnl, pnl_pct, bonus, opened_at)
    select player, ${call.now}, symbol, action, via, amount, qty, price, pnl, pnl_pct, bonus, opened_at
    from json_populate_recordset(null::desk_trades, ${JSON.stringify(rows)}) returning id, player`;
  return new Map(recorded.map(({ id, player }) => [player, id]));
}
