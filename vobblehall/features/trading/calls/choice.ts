import type { Timeframe } from '../../../../records/trading/calls.ts';
import type { PriceCall } from '../../../../records/trading/trader.ts';
import { lab, P } from '../../../core/page/prices.ts';
import { deskPrice } from '../prices.ts';

export const chosenCall = {
  sym: 'AVAX',
  dir: 'bull' as PriceCall['direction'],
  tf: '1w' as Timeframe,
};

/** The desk's price. Real exchanges don't have small coins, so these use the price for payments. */
export function priceNow(symbol: string) {
  return (deskPrice(symbol) ?? P.get(symbol))?.price;
}

export function nameOf({ symbol, name }: { symbol: string; name: string }) {
  return `${lab(symbol)} · ${name}`;
}
