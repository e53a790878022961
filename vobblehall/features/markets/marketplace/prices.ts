import { P } from '../../../core/page/prices.ts';
import { coins } from '../../../panel/coins.ts';
import { pts } from '../../../shared/format.ts';
import type { MarketItem } from './markets.ts';

export function mkAvax(amount: number) {
  const digits = amount >= 100 ? 0 : amount >= 1 ? 2 : 4;
  return `${Number(amount.toFixed(digits))} AVAX`;
}

/** Returns the price in $KORL, or else in AVAX or coins. */
export function priceOf({ korl, avax, coin }: MarketItem) {
  if (korl) return `${pts(korl)} $KORL`;
  return avax ? mkAvax(avax) : coins(coin);
}

/** Returns the price in dollars, and in coins if they are accepted, too. */
export function otherPrices({ korl, avax, coin }: MarketItem) {
  const value = korl ? dollars(korl, 'KORL') : avax ? dollars(avax, 'AVAX') : '';
  return [value, korl && coin ? `or ${coins(coin)}` : ''].filter(Boolean);
}

/** Empty if the price of the coin isn't known. */
function dollars(amount: number, symbol: string) {
  const value = amount * Number(P.get(symbol)?.price);
  if (!(value > 0)) return '';
  const digits = value >= 100 ? 0 : 2;
  return `≈ $${value.toLocaleString('en-US', { minimumFractionDigits: digits, maximumFractionDigits: digits })}`;
}
