import { ISLAND } from '../../../../records/plots.ts';
import type { Lease } from '../../../../records/property.ts';
import type { PlotListing } from '../../../../records/town.ts';
import { get } from '../../../core/backend.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { townChanged } from '../../../map/sync/town-news.ts';
import { TOWN, V3 } from '../../../map/town.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { refreshScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { fmtShort } from '../../../shared/format.ts';
import { itemOf } from '../../land/building-rules.ts';
import { plotRow } from '../../land/plot-row.ts';
import { plotBuyBtns } from './buying.ts';
import { priceTxt } from './prices.ts';

declare module '../../../map/town.ts' {
  interface Town {
    /** What players sell and let, newest first. */
    list: PlotListing[];
  }
}

/** What players offer each other: plots with all that stands on them. */
export function v3Market(body: HTMLElement) {
  v3Head(body, '🏷️ Property market', 'Buy plots with buildings from other players');
  const { listings = [], leases = [] } = ZEZO.me?.perks ?? {};
  if (listings.length || leases.length) {
    const box = v3Box(body, 'Your offers', 'awning');
    for (const listing of listings) {
      const row = plotRow(box, listing, nameAt(listing), `For sale · plot ${placeOf(listing)}`);
      unlistButton(row, listing.id, listing.price ? coins(listing.price) : '$KORL sale');
    }
    for (const lease of leases) {
      const place = `${lease.mine ? 'Rented out' : 'You rent'} · plot ${placeOf(lease)}`;
      plotRow(box, lease, nameAt(lease), `${place} · ${stateOf(lease)}`);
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
    const line = `For sale · plot ${placeOf(offer)}${partners}`;
    const row = plotRow(box, offer, `${name} · ${offer.seller}`, line);
    if (isMine) row.append(el('em', null, priceTxt(offer)));
    else plotBuyBtns(row, offer, tileAt(offer.x, offer.y)?.item ? name : 'plot', offer.seller);
  }
}

export function install() {
  V3.list = [];
  TOWN.list = () => get('empire_market_list?select=*&order=created_at.desc&limit=80');
  townChanged.after('property market', () => refreshScreen('market'));
  Object.assign(CERR, {
    listed: 'This plot is listed for sale. Unlist it first.',
    price_high: 'That is far above what it is worth. Ask for less.',
    price_low: 'That is far below what it is worth. Ask for more.',
    too_dear: 'That is far more than the city would ask you for the same.',
    trophy_plot: "Trophies can't be sold or rented.",
    island_korl: 'Zare Vurez plots are paid in $KORL.',
  });
  CG_IT.market = {
    icon: '🏷️',
    title: 'Property market',
    subtitle: 'Buy and sell plots with buildings',
    groups: { build: 70 },
  };
  V3P.market = v3Market;
}

/** Adds the way back from an offer. */
export function unlistButton(row: HTMLElement, id: number, what = '') {
  const unlist = (button: HTMLButtonElement) => zezoAct('empire_unlist', { p_id: id }, 'Unlisted', button);
  v3Btn(row, `Unlist ${what}`.trim(), unlist, 'ghost');
}

function nameAt({ x, y }: Plot) {
  const item = tileAt(x, y)?.item;
  return item ? itemOf(item).name : 'Empty plot';
}

/** Zare Vurez counts its plots from its own corner. */
export function placeOf({ x, y }: Plot) {
  return `${x % ISLAND},${y % ISLAND}`;
}

function stateOf({ status, price_day, end_at }: Lease) {
  return status === 'open' ? `waiting · ${coins(price_day)}/day` : `until ${end_at && fmtShort(end_at)}`;
}
