import { STOCKS } from '../../../records/trading/stocks.ts';
import type { Price } from '../../../records/wallet/prices.ts';
import { get } from '../backend.ts';
import { slot } from '../slot.ts';

/** The latest price of each symbol. */
export let P: ReadonlyMap<string, Price> = new Map();

/** Runs when new prices are there. */
export const pricesCame = slot(() => {});

/** Reads the prices afresh; the old ones stay when that fails. */
export async function loadPrices() {
  const rows = await get<Price[]>('vobble_prices?select=symbol,price,updated_at').catch(() => null);
  if (!rows) return;
  P = new Map(rows.map((row) => [row.symbol, row]));
  pricesCame();
}

/** The coins that trade on a decentralised exchange, each with its pool there. */
export const DEX = new Map([
  ['KORL', SETTINGS.korlPool],
  ['PEAK', SETTINGS.peakPool],
]);

interface Asset {
  symbol: string;
  name: string;
  /** Where its chart is found; coins of the decentralised exchanges have none. */
  chart?: string;
  crypto?: true;
}

/** What the players trade. */
export const ASSETS: readonly Asset[] = [
  { symbol: 'AVAX', name: 'Avalanche', chart: 'BINANCE:AVAXUSDT', crypto: true },
  { symbol: 'KORL', name: 'KORLAN', crypto: true },
  { symbol: 'PEAK', name: 'PEAK', crypto: true },
  ...STOCKS,
];

/** A symbol as players write it. */
export function lab(symbol: string) {
  return DEX.has(symbol) ? `$${symbol}` : symbol;
}

export function isCrypto(symbol: string) {
  return ASSETS.some((asset) => asset.symbol === symbol && asset.crypto);
}
