import type { Price } from '../../../records/wallet/prices.ts';
import { get } from '../../core/backend.ts';
import { ASSETS, DEX, pricesChanged } from '../../core/page/prices.ts';
import { slot } from '../../core/slot.ts';

/** The desk only trades small coins at the city's own prices, as players could manipulate the real ones. */
export const TRADED = ASSETS.filter(({ symbol }) => !SETTINGS.realStocks || !DEX.has(symbol));

export function isTraded(symbol: string) {
  return TRADED.some((asset) => asset.symbol === symbol);
}

let latest: ReadonlyMap<string, Price> = new Map();

/** The desk's price. Payments use other prices, which come from a public chain's market. */
export function deskPrice(symbol: string) {
  return latest.get(symbol);
}

export const deskPricesLoaded = slot(() => {});

/** Reloads the desk's prices. Keeps the old ones after a failure. */
export async function readDeskPrices() {
  const rows = await get<Price[]>('desk_prices?select=symbol,price,updated_at').catch(() => null);
  if (!rows) return;
  latest = new Map(rows.map((row) => [row.symbol, row]));
  deskPricesLoaded();
}

export function install() {
  pricesChanged.after('prices of the desk', readDeskPrices);
}
