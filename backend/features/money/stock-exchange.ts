/** The stock exchange in Wall Street and the Nasdaq Tower. */
import {
  MIN_TRADE,
  type Position,
  type StockPrice,
  type StocksInfo,
  stockRules,
  type Trade,
} from '../../../records/money/stock-exchange.ts';
import type { ServerSettings } from '../../../settings.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { tradingHours } from '../../city/stock-exchange/hours.ts';
import { buyAt, holdBegan, partFor, sellAt } from '../../city/stock-exchange/orders.ts';
import { priceForOrder } from '../../city/stock-exchange/prices.ts';
import { realPrice } from '../../city/stock-exchange/real-prices.ts';
import {
  coins,
  type Kind,
  need,
  procAfterAsking,
  type Reading,
  type ReadTransaction,
  reads,
  text,
} from '../../define.ts';

const part: Kind<0.5 | 1> = (value): value is 0.5 | 1 => value === 0.5 || value === 1;

/** Checks an order before it asks the market for the price, as these requests are limited. */
function askFor<Order extends { p_sym: string }>(check: (call: Reading, order: Order) => Promise<unknown>) {
  return async (settings: ServerSettings, order: Order, _account: string, read: ReadTransaction) => {
    if (!settings.stockPrices) return;
    await read((call) => check(call, order));
    return realPrice(settings, order);
  };
}

async function needCoins(call: Reading, { p_coins }: { p_sym: string; p_coins: number }) {
  need(p_coins >= MIN_TRADE, 'trade_low');
  need((await call.me()).balance >= p_coins, 'no_coins');
}

export const empire_stock_buy = procAfterAsking(
  { p_sym: text, p_coins: coins },
  askFor(needCoins),
  async (call, { p_sym, p_coins }, marketPrice) => {
    const me = await call.me();
    need(p_coins >= MIN_TRADE, 'trade_low');
    const price = await priceForOrder(call, p_sym, marketPrice);
    const qty = await buyAt(call, me, p_sym, p_coins, price);
    await recordAction(call, me, 'tradeStock');
    return { qty };
  },
);

export const empire_stock_sell = procAfterAsking(
  { p_sym: text, p_part: part },
  askFor(async (call, { p_sym, p_part }) => partFor(call, await call.me(), p_sym, p_part)),
  async (call, { p_sym, p_part }, marketPrice) => {
    const me = await call.me();
    const sold = await partFor(call, me, p_sym, p_part);
    const price = await priceForOrder(call, p_sym, marketPrice);
    const pnl = await sellAt(call, me, p_sym, sold, price);
    await recordAction(call, me, 'tradeStock');
    if (pnl > 0) await recordAction(call, me, 'gainOnStocks', pnl);
    return { pnl };
  },
);

/** Prices for everyone, and the player's own positions and trades. */
export const empire_stocks_info = reads({}, async (call): Promise<StocksInfo> => {
  const me = await call.signedInPlayer();
  const hours = await tradingHours(call);
  return {
    prices: await pricesSince(call, hours.opened),
    pos: me ? await positionsOf(call, me.id) : [],
    trades: me ? await tradesOf(call, me.id) : [],
    opens: hours.isOpen ? null : hours.next.toISOString(),
  };
});

/** Each price with its chart since the last opening. For assets that are always traded, the chart covers 24 hours. */
async function pricesSince(call: Reading, opened: Date) {
  const rows = await call.all<StockPrice & { prev: number | null; name: string | null }>`
    select symbol as s, last.price as p, kind, name,
      (select price from asset_prices where asset_prices.symbol = assets.symbol and slot < since
        order by slot desc limit 1) as prev,
      array(select price from asset_prices where asset_prices.symbol = assets.symbol and slot >= since
        and extract(minute from slot) in (0, 30) order by slot) as day
    from assets,
      lateral (select case when is_coin then ${call.now}::timestamptz - interval '1 day' else ${opened} end as since) its,
      lateral (select price from asset_prices where asset_prices.symbol = assets.symbol order by slot desc limit 1) last
    where kind <> 'index' order by place`;
  return rows.map(({ prev, name, ...row }) => ({ ...row, ...(prev && { prev }), ...(name && { name }) }));
}

async function positionsOf(call: Reading, player: string): Promise<Position[]> {
  const rows = await call.all<Omit<Position, 'free_at'> & { bought: Date | null }>`
    select symbol as s, stock_positions.qty, floor(stock_positions.qty * price_at(symbol, ${call.now})::float) as value,
      cost, bought, fresh
    from stock_positions, lateral (
      select max(at) as bought, sum(qty) as fresh from stock_trades
      where player = ${player} and symbol = stock_positions.symbol and side = 'buy' and at > ${holdBegan(call)}
    ) lately
    where player = ${player} order by value desc, symbol`;
  return rows.map(({ bought, fresh, ...row }) => ({
    ...row,
    ...(bought && {
      free_at: new Date(bought.getTime() + stockRules.holdMinutes * 60_000).toISOString(),
      fresh,
    }),
  }));
}

function tradesOf(call: Reading, player: string) {
  return call.all<Trade>`select side, symbol as s, price, coins, profit as pnl, at from stock_trades
    where player = ${player} order by id desc limit 10`;
}
