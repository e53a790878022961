/** What the desk trades at. */
import { DESK_COINS } from '../../../../records/trading/desk.ts';
import type { ServerSettings } from '../../../../settings.ts';
import { tradingHours } from '../../../city/exchange/hours.ts';
import { priceForOrder } from '../../../city/exchange/prices.ts';
import { realPrice } from '../../../city/exchange/real-prices.ts';
import { type Call, need, type Reading, Refused } from '../../../define.ts';

/** Everything that is traded at the desk: all stocks, and some coins. */
export async function needTraded(call: Reading, symbol: string) {
  const asset = await call.one<{ is_coin: boolean }>`select is_coin from assets
    where symbol = ${symbol} and (kind = 'stock' or symbol = any(${DESK_COINS}))`;
  need(asset, 'bad_symbol');
  return asset;
}

/** Real ones are asked for after the order, so stocks rest at night, when news would be a sure win. */
export async function askDeskPrice(settings: ServerSettings, { p_symbol }: { p_symbol: string }) {
  try {
    return await realPrice(settings, { p_sym: p_symbol });
  } catch (error) {
    throw error instanceof Refused ? new Refused('price_stale') : error;
  }
}

/** A price that nobody has seen before. Where the city draws its own, stocks keep their last one at night, and are traded. */
export async function deskPrice(call: Call, symbol: string, told?: number) {
  const { is_coin } = await needTraded(call, symbol);
  if (told || is_coin || (await tradingHours(call)).isOpen) return priceForOrder(call, symbol, told);
  const last = await call.one<{ price: number }>`select latest_price(${symbol}) as price`;
  need(last, 'price_missing');
  return last.price;
}
