import { PROPERTY_PRICES } from '../../../../records/markets/property.ts';
import type { PlotListing } from '../../../../records/town.ts';
import { BURN_RATE } from '../../../../records/wallet/burns.ts';
import { rpc } from '../../../core/backend.ts';
import { P } from '../../../core/page/prices.ts';
import type { Plot } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';
import { pts } from '../../../shared/format.ts';

const { coins: leastCoins, korl: leastKorl, most } = PROPERTY_PRICES;
const PRICE_LIMITS = { coins: { least: leastCoins, most }, korl: { least: leastKorl, most } };

/** Converts coins to $KORL, rounded to two significant digits. Undefined if $KORL has no price. */
export function korlFor(price: number, dollars = Number(P.get('KORL')?.price)) {
  if (!(dollars > 0 && price > 0)) return;
  const korl = price / BURN_RATE / dollars;
  const step = 10 ** Math.max(0, Math.floor(Math.log10(korl)) - 1);
  return Math.round(korl / step) * step;
}

/** Returns text such as "12,000 ¢ or 50,000 $KORL". */
export function priceTxt({ price, korl }: Pick<PlotListing, 'price' | 'korl'>) {
  return [price > 0 && coins(price), korl && `${pts(korl)} $KORL`].filter(Boolean).join(' or ');
}

/** Returns the range of prices that the server accepts for a plot. If the request fails, any price is in range. */
export function pricesFor({ x, y }: Plot) {
  return rpc('empire_sale_prices', { p_x: x, p_y: y }).catch(() => PRICE_LIMITS);
}
