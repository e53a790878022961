import type { Lease } from '../../../../records/markets/property.ts';
import type { PlotListing } from '../../../../records/town.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { cgGo } from '../../../map/showing.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { V3 } from '../../../map/town.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { fmtOwnShort } from '../../../shared/format.ts';
import { itemOf } from '../../land/building-rules.ts';
import { withEarnings } from '../../land/earnings.ts';
import { plotRow } from '../../land/plot-row.ts';
import { plotBuyBtns } from './buying.ts';
import { MAX_LISTED, placeOf, unlistButton } from './listed.ts';
import { priceTxt } from './prices.ts';

declare module '../../../map/town.ts' {
  interface Town {
    /** Plots that players sell or rent out, the newest first. */
    list: PlotListing[];
  }
}

export function screen(body: HTMLElement) {
  v3Head(body, '🏷️ Property market', 'Buy plots with buildings from other players');
  const { listings = [], leases = [] } = ZEZO.me?.perks ?? {};
  if (listings.length || leases.length) {
    const box = v3Box(body, 'Your offers', 'awning');
    for (const listing of listings) {
      const row = plotRow(box, listing, nameAt(listing), `For sale · plot ${placeOf(listing)}`);
      unlistButton(row, listing.id, listing.price ? coins(listing.price) : '$KORL sale');
    }
    for (const lease of leases) {
      const location = `${lease.mine ? 'Rented out' : 'You rent'} · plot ${placeOf(lease)}`;
      plotRow(box, lease, nameAt(lease), `${location} · ${stateOf(lease)}`);
    }
  }
  const box = v3Box(body, 'Open offers');
  const offers = V3.list.filter(({ kind }) => kind === 'sale');
  const hint = 'No offers yet. Select one of your buildings and tap "Sell on the market".';
  if (!offers.length) box.append(el('p', null, hint));
  for (const offer of offers) {
    const isMine = offer.seller.toLowerCase() === myKey();
    const name = nameAt(offer);
    const partners = offer.shared ? ` · partners get ${offer.shared}%` : '';
    const line = withEarnings(`For sale · plot ${placeOf(offer)}${partners}`, tileAt(offer.x, offer.y));
    const row = plotRow(box, offer, `${name} · ${offer.seller}`, line);
    if (isMine) row.append(el('em', null, priceTxt(offer)));
    else plotBuyBtns(row, offer, tileAt(offer.x, offer.y)?.item ? name : 'plot', offer.seller);
  }
  if (V3.list.length < MAX_LISTED) return;
  box.append(el('p', null, 'These are the latest offers. The Marketplace has all of them.'));
  v3Btn(box, '🛍️ Marketplace', () => cgGo('mkt'), 'ghost');
}

function nameAt({ x, y }: Plot) {
  const item = tileAt(x, y)?.item;
  return item ? itemOf(item).name : 'Empty plot';
}

function stateOf({ status, price_day, end_at }: Lease) {
  return status === 'open' ? `waiting · ${coins(price_day)}/day` : `until ${end_at && fmtOwnShort(end_at)}`;
}
