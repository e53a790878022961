/** The prices at the trading desk. */
import { DESK_COINS } from '../../../../records/trading/desk.ts';
import type { ServerSettings } from '../../../../settings.ts';
import { tradingHours } from '../../../city/stock-exchange/hours.ts';
import { drawPrices, priceForOrder } from '../../../city/stock-exchange/prices.ts';
import { isOnRealMarket, realPrice } from '../../../city/stock-exchange/real-prices.ts';
import { type Call, need, type Reading, unlessRefused } from '../../../define.ts';

/** Refuses what isn't traded at the desk. It has all stocks and some coins. */
export async function needTraded(call: Reading, symbol: string) {
  const asset = await call.one<{ is_coin: boolean }>`select is_coin from assets
    where symbol = ${symbol} and (kind = 'stock' or symbol = any(${DESK_COINS}))`;
  need(asset, 'bad_symbol');
  return asset;
}

/** The real market's price, if a setting names one. Requested after the order, so that players can't know it. */
export interface MarketPrice {
  price: number | undefined;
}

export async function askDeskPrice(
  settings: ServerSettings,
  { p_symbol }: { p_symbol: string },
): Promise<MarketPrice | undefined> {
  if (!settings.stockPrices) return;
  return { price: await unlessRefused(realPrice(settings, { p_sym: p_symbol })) };
}

/** A price that players can't know yet. With real prices, stocks are closed at night, as news would bring sure wins. */
export async function deskPrice(call: Call, symbol: string, marketPrice?: MarketPrice) {
  const { is_coin } = await needTraded(call, symbol);
  const isTraded = is_coin || (await tradingHours(call)).isOpen;
  if (marketPrice) {
    need(isOnRealMarket(symbol), 'bad_symbol');
    need(isTraded, 'market_closed');
    need(marketPrice.price, 'price_stale');
  }
  if (isTraded) return priceForOrder(call, symbol, marketPrice?.price);
  const last = await call.one<{ price: number }>`select latest_price(${symbol}) as price`;
  need(last, 'price_missing');
  return last.price;
}

/** The same for several assets at one moment. */
export async function deskPrices(
  call: Call,
  symbols: string[],
  marketPrices?: Map<string, MarketPrice | undefined>,
) {
  if (!marketPrices) await drawPrices(call);
  else
    for (const symbol of symbols)
      await deskPrice(call, symbol, marketPrices.get(symbol) ?? { price: undefined });
  const prices = await call.all<{
    symbol: string;
    price: number;
  }>`select symbol, latest_price(symbol) as price
    from unnest(${symbols}::text[]) symbol`;
  return new Map(prices.map(({ symbol, price }) => [symbol, price]));
}
