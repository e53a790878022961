import type { XCatalogItem } from '../../../../records/worlds/far-maps/korl-goods.ts';
import { XNAME } from '../../../../records/worlds/far-maps/layout.ts';
import { xEarns } from '../../../../records/worlds/far-maps/rules.ts';
import { coins } from '../../../panel/coins.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { itemIcon } from '../../../panel/item-tile.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { discountedKorl, inKorl } from '../../../panel/korl-price.ts';
import { el } from '../../../shared/elements.ts';
import { usd } from '../../../shared/format.ts';
import { korlPay } from '../../wallet/payments/korl-pay.ts';
import { canPayKorl } from '../../wallet/wallet-here.ts';
import { xAdds, xHave, xPct } from './korl-goods.ts';

interface PurchaseOptions {
  /** The lot that it is bought for. */
  listing?: number;
  /** A step before the payment, such as choosing a lot. */
  choose?: { text: string; press: () => void } | undefined;
}

/** Returns the code of the refusal if the player can't buy this item, on any lot. */
export function whyNoMore(item: XCatalogItem) {
  const { code, kind, supply, sold } = item;
  if (kind !== 'bld' && xHave(code)) return 'have_it';
  if (kind === 'boost' && !xAdds(item)) return 'most_bonus';
  return supply !== null && sold >= supply && 'sold_out';
}

export function xItemRow(body: HTMLElement, item: XCatalogItem, { listing, choose }: PurchaseOptions = {}) {
  const { code, kind, icon, name, about } = item;
  const row = el('section', 'cbox xit');
  const text = el('div');
  text.append(el('b', null, name), el('small', null, about), el('em', null, gainsOf(item)));
  const picture = pictureOf(code, listing);
  row.classList.toggle('xseen', Boolean(picture));
  row.append(picture ? itemIcon(picture) : el('span', 'qi', icon), text);
  const price = priceOf(item);
  const refusal = whyNoMore(item);
  if (refusal === 'have_it') row.append(el('b', 'up', '✓ Owned'));
  else if (refusal === 'sold_out') row.append(el('span', 'cnote', 'Sold out'));
  else if (choose)
    v3Btn(row, choose.text, () => canPayKorl() && choose.press(), 'ghost').append(el('small', null, price));
  else if (kind === 'bld' && !listing) row.append(el('span', 'cnote', price));
  else {
    const button = v3Btn(row, price, () => xBuy(item, button, listing), 'ghost');
    button.append(dollarsOf(item));
    disableFor(button, refusal);
  }
  body.append(row);
}

/** Returns the picture of something on the far maps. A tower's picture depends on its lot. */
export function pictureOf(code: string, lot = 0) {
  return code === 'ntower' ? towerOn(lot) : PICTURES[code];
}

/** Towers in Vuvu Rud differ by lot, so that neighbouring ones don't look the same. */
const TOWERS = ['skyscraper', 'diamondspire', 'whaletower', 'penthouse'];

export function towerOn(lot: number) {
  return `ntower_${TOWERS[lot % TOWERS.length]}`;
}

const PICTURES: Record<string, string> = {
  chalet: 'chalet',
  lodge: 'lodge',
  mhotel: 'mhotel',
  skilift: 'lift_summit',
  snowmobile: 'snowmobile_px',
  heli: 'heli_px',
  loft: 'loft',
  club: 'club',
  marina: 'nmarina',
  arena: 'arena',
  supercar: 'car_super_px',
  yacht: 'boat_megayacht_pz',
};

function gainsOf(item: XCatalogItem) {
  const { bonus_bp, value, supply, sold } = item;
  const adds = whyNoMore(item) === 'have_it' ? bonus_bp : xAdds(item);
  const bonus = bonus_bp && `+${xPct(adds)} bonus`;
  const income = value && `earns ${coins(xEarns(value))}/day`;
  const left = supply && `${Math.max(0, supply - sold)} of ${supply} left`;
  return [bonus, income, left].filter(Boolean).join(' · ');
}

export function priceOf({ korl }: XCatalogItem) {
  return inKorl(korl);
}

/** Shows the price in dollars, for players who don't know $KORL. */
export function dollarsOf({ korl, usd: dollars }: XCatalogItem) {
  return el('small', null, dollars && `about ${usd((dollars / korl) * discountedKorl(korl))}`);
}

/** After the payment, the player also wears what can be worn. */
export function xBuy(item: XCatalogItem, button: HTMLButtonElement, listing?: number) {
  const { code, name, map } = item;
  const adds = xAdds(item);
  const gain = adds ? ` It adds +${xPct(adds)} to your empire bonus.` : '';
  const location = map ? ` ${map === 'snow' ? 'at' : 'in'} ${XNAME[map]}` : '';
  const args = listing ? { code, listing } : { code };
  return korlPay('xitem', args, button, `✅ ${name} is yours!${gain}`, `Buy ${name}${location}`);
}
