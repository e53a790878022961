/** Orders that wait for a price. */
import { type DeskOrder, MAX_ORDERS, MIN_POINTS, START } from '../../../../records/trading/desk.ts';
import { tradingHours } from '../../../city/stock-exchange/hours.ts';
import { isOnRealMarket } from '../../../city/stock-exchange/real-prices.ts';
import { type Call, int, need, oneOf, optional, type Player, text } from '../../../define.ts';
import { gameProc } from '../older-games.ts';
import { needNotDue } from './due-orders.ts';
import { needTraded } from './prices.ts';
import { above0 } from './trading.ts';

export const desk_order = gameProc(
  {
    p_symbol: text,
    p_kind: oneOf('limit_buy', 'stop_loss', 'take_profit'),
    p_trigger: above0,
    p_amount: optional(above0),
  },
  {
    // Orders for assets without a real price would wait forever.
    async ask({ stockPrices }, { p_symbol }) {
      need(!stockPrices || isOnRealMarket(p_symbol), 'bad_symbol');
    },
    async play(call, me, { p_symbol: symbol, p_kind: kind, p_trigger: trigger, p_amount }) {
      const { is_coin } = await needTraded(call, symbol);
      const open = await call.one<{ orders: number }>`select count(*) as orders from desk_orders
        where player = ${me.id} and status = 'open'`;
      need(!open || open.orders < MAX_ORDERS, 'too_many_orders');
      const amount = kind === 'limit_buy' ? (p_amount ?? 0) : null;
      if (amount !== null) await needPoints(call, me, amount);
      else {
        await needPosition(call, me, symbol);
        await needUnreachedPrice(call, symbol, kind, trigger);
      }
      await call.all`insert into desk_orders (player, kind, symbol, amount, trigger_price, created_at)
        values (${me.id}, ${kind}, ${symbol}, ${amount}, ${trigger}, ${call.now})`;
      if (!is_coin && !(await tradingHours(call)).isOpen) await showLastPrice(call, symbol);
      return true;
    },
  },
);

/** At night, stocks keep the city's last price, but can still be traded. So no new price would reach this order. */
function showLastPrice(call: Call, asset: string) {
  return call.all`insert into desk_moves (symbol, at, price)
    select symbol, ${call.now}, price from (
      select * from asset_prices where symbol = ${asset} order by slot desc limit 1
    ) last where not is_real`;
}

async function needPosition(call: Call, { id }: Player, symbol: string) {
  const position = await call.one`select qty from desk_positions
    where player = ${id} and symbol = ${symbol} and side = 'long'`;
  need(position, 'no_position');
}

/** Refuses orders whose price is already reached, as they would sell the whole position at once. */
async function needUnreachedPrice(call: Call, symbol: string, kind: DeskOrder['kind'], trigger: number) {
  const last = await call.one<{ price: number | null }>`select latest_price(${symbol}) as price`;
  const price = last?.price;
  need(!price || (kind === 'stop_loss' ? trigger < price : trigger > price), 'price_reached');
}

async function needPoints(call: Call, { id }: Player, amount: number) {
  need(amount >= MIN_POINTS, 'min_order');
  const account = await call.one<{ cash: number }>`select cash from desk_accounts where player = ${id}`;
  need(amount <= (account?.cash ?? START), 'not_enough_cash');
}

export const desk_cancel = gameProc(
  { p_id: int },
  {
    async play(call, me, { p_id }) {
      await needNotDue(call, me.id, p_id);
      const cancelled = await call.one`update desk_orders set status = 'cancelled', closed_at = ${call.now}
        where id = ${p_id} and player = ${me.id} and status = 'open' returning id`;
      need(cancelled, 'order_gone');
      return true;
    },
  },
);
