import type { Price } from '../../../records/wallet/prices.ts';
import { get } from '../../core/backend.ts';
import { ASSETS, DEX, pricesCame } from '../../core/page/prices.ts';
import { slot } from '../../core/slot.ts';

/** With real prices, players could move those of the small coins, so the desk doesn't trade them. */
export const TRADED = ASSETS.filter(({ symbol }) => !SETTINGS.realStocks || !DEX.has(symbol));

export function isTraded(symbol: string) {
  return TRADED.some((asset) => asset.symbol === symbol);
}

let latest: ReadonlyMap<string, Price> = new Map();

/** What the desk trades at. The page's own prices are those of payments, which a public chain's market makes. */
export function deskPrice(symbol: string) {
  return latest.get(symbol);
}

/** Runs when new ones are there. */
export const deskPricesCame = slot(() => {});

/** Reads them afresh; the old ones stay when that fails. */
export async function readDeskPrices() {
  const rows = await get<Price[]>('desk_prices?select=symbol,price,updated_at').catch(() => null);
  if (!rows) return;
  latest = new Map(rows.map((row) => [row.symbol, row]));
  deskPricesCame();
}

export function install() {
  pricesCame.after('prices of the desk', readDeskPrices);
}
