import { STOCKS } from '../../../records/trading/stocks.ts';
import type { Price } from '../../../records/wallet/prices.ts';
import { get } from '../backend.ts';
import { slot } from '../slot.ts';

/** The latest price of each symbol. */
export let P: ReadonlyMap<string, Price> = new Map();

export const pricesChanged = slot(() => {});

export async function loadPrices() {
  const rows = await get<Price[]>('vobble_prices?select=symbol,price,updated_at').catch(() => null);
  if (!rows) return;
  P = new Map(rows.map((row) => [row.symbol, row]));
  pricesChanged();
}

/** Coins that trade on a decentralised exchange, with their pools. */
export const DEX = new Map([
  ['KORL', SETTINGS.korlPool],
  ['PEAK', SETTINGS.peakPool],
]);

interface Asset {
  symbol: string;
  name: string;
  /** The symbol at TradingView, which lacks the coins of decentralised exchanges. */
  chart?: string;
  crypto?: true;
}

export const ASSETS: readonly Asset[] = [
  { symbol: 'AVAX', name: 'Avalanche', chart: 'BINANCE:AVAXUSDT', crypto: true },
  { symbol: 'KORL', name: 'KORLAN', crypto: true },
  { symbol: 'PEAK', name: 'PEAK', crypto: true },
  ...STOCKS,
];

/** Adds the $ that players write before the coins of decentralised exchanges. */
export function lab(symbol: string) {
  return DEX.has(symbol) ? `$${symbol}` : symbol;
}

export function isCrypto(symbol: string) {
  return ASSETS.some((asset) => asset.symbol === symbol && asset.crypto);
}
