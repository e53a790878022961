/**
 * Orders that have reached their price are carried out some seconds later. Until then, players can't cancel them or
 * spend their points. Otherwise, they would wait for the next price, and win every time.
 */
import { START } from '../../../../records/trading/desk.ts';
import { type Call, need } from '../../../define.ts';

interface DueOrder {
  id: number;
  amount: number | null;
}

function dueOf(call: Call, player: string) {
  return call.all<DueOrder>`select id, amount from desk_orders
    where player = ${player} and status = 'open' and exists (
      select from desk_moves where symbol = desk_orders.symbol and at >= created_at
        and case kind when 'take_profit' then price >= trigger_price else price <= trigger_price end
    )`;
}

/** Refuses to spend points that due orders need. */
export async function needPointsBesideDue(call: Call, player: string, points: number) {
  const promised = (await dueOf(call, player)).reduce((sum, { amount }) => sum + (amount ?? 0), 0);
  if (!promised) return;
  const account = await call.one<{ cash: number }>`select cash from desk_accounts where player = ${player}`;
  need(points <= (account?.cash ?? START) - promised, 'not_enough_cash');
}

export async function needNotDue(call: Call, player: string, order: number) {
  need(!(await dueOf(call, player)).some(({ id }) => id === order), 'order_runs');
}
