import type { Timeframe } from '../../../../records/trading/calls.ts';
import type { PriceCall } from '../../../../records/trading/trader.ts';
import { lab, P } from '../../../core/page/prices.ts';
import { deskPrice } from '../prices.ts';

/** What the player looks at, and would call. */
export const chosenCall = {
  sym: 'AVAX',
  dir: 'bull' as PriceCall['direction'],
  tf: '1w' as Timeframe,
};

/** The exchange's price, or that of payments for small coins, which real exchanges don't know. */
export function priceNow(symbol: string) {
  return (deskPrice(symbol) ?? P.get(symbol))?.price;
}

export function nameOf({ symbol, name }: { symbol: string; name: string }) {
  return `${lab(symbol)} · ${name}`;
}
