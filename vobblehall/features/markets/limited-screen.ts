import { citySale, korlSale } from '../../../records/wallet/payments.ts';
import { myKey } from '../../map/plots/identity.ts';
import { ZEZO } from '../../map/state.ts';
import { cErr } from '../../map/sync/action-errors.ts';
import { coins } from '../../panel/coins.ts';
import { disableFor } from '../../panel/disabled-button.ts';
import { showFailure, v3Box, v3Btn, v3Head } from '../../panel/kit.ts';
import { inKorl } from '../../panel/korl-price.ts';
import { kv } from '../../panel/label-row.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { itemOf } from '../land/building-rules.ts';
import { rentOn } from '../land/gains.ts';
import { korlPay } from '../wallet/payments/korl-pay.ts';
import { type EditionListing, type LimitedBuilding, market, readMarket } from './market-rows.ts';
import { showEdition, showOwnEditions } from './own-editions.ts';

export function screen(body: HTMLElement) {
  v3Head(body, '💎 $KORL market', 'Limited buildings, traded between players for $KORL');
  const { d: data, failure } = market();
  if (failure) return showFailure(body, cErr(failure), readMarket);
  if (!data) {
    body.append(el('p', 'cnone', 'Loading the market…'));
    return;
  }
  const names = new Map(data.buildings.map(({ code, name }) => [code, name]));
  const nameOf = ({ code, serial }: { code: string; serial: number }) =>
    `${names.get(code) ?? code} #${serial}`;
  const burned = v3Box(body, null, 'rich');
  kv(burned, '🔥 $KORL burned in Korl Zezo', pts(data.burned));
  body.append(el('p', null, rules));
  for (const building of data.buildings) showBuilding(body, building);
  showListings(body, data, nameOf);
  if (ZEZO.me?.editions?.length) showOwnEditions(body, ZEZO.me, nameOf);
}

const rules = `Each limited building has a fixed supply. Buy one from the city (${citySale.burned}% of the $KORL is burned, ${citySale.treasury}% goes to the treasury), then sell or rent it to other players for $KORL: ${korlSale.seller}% to you, ${korlSale.treasury}% KORLAN fee, ${korlSale.burned}% burned. Supply and demand set the price. Owners and tenants get a title on the map.`;

function showBuilding(body: HTMLElement, building: LimitedBuilding) {
  const { code, name, minted, supply, blurb, title, zezo_price, floor, last, vol24 } = building;
  const box = v3Box(body);
  showEdition(box, code, name, `${minted} / ${supply} · Title: 👑 ${title}`);
  box.append(el('p', null, blurb));
  kv(box, 'Zezo price', `${inKorl(zezo_price)} 🔥`, 'gold');
  const rent = rentOn(itemOf(code), null);
  if (rent) kv(box, 'Rent', `${coins(rent)} a day`);
  if (floor) kv(box, 'Floor', `${pts(floor)} $KORL`);
  if (last) kv(box, 'Last sale', `${pts(last)} $KORL`);
  kv(box, '24h volume', `${pts(vol24)} $KORL`);
  if (minted >= supply) {
    box.append(el('small', null, 'Sold out at the city. Buy from players below.'));
    return;
  }
  const success = `💎 ${name} is yours! Place it on an empty plot.`;
  v3Btn(box, 'Buy from the city', (button) => korlPay('mint', { code }, button, success, `Buy ${name}`));
}

/** Only the most expensive title of a player is shown, so it makes no sense to rent a cheaper one. */
export function whyNotRent(
  buildings: Pick<LimitedBuilding, 'code' | 'title' | 'zezo_price'>[],
  code: string,
) {
  const own = ZEZO.titles?.get(myKey());
  const priceOf = (building?: { zezo_price: number }) => building?.zezo_price ?? 0;
  const hides = priceOf(buildings.find(({ title }) => title === own));
  return hides >= priceOf(buildings.find((building) => building.code === code)) && 'title_kept';
}

function showListings(
  body: HTMLElement,
  { buildings, listings }: { buildings: LimitedBuilding[]; listings: EditionListing[] },
  nameOf: (listing: EditionListing) => string,
) {
  const box = v3Box(body, 'Player listings');
  if (!listings.length) box.append(el('p', null, 'Nothing listed right now.'));
  for (const listing of listings) {
    const { id, code, seller, kind, days, price } = listing;
    const isRent = kind === 'rent';
    const row = el('div', 'coffer');
    const name = nameOf(listing);
    // Tenants only get the title.
    const subject = isRent ? `👑 ${buildings.find((building) => building.code === code)?.title}` : name;
    const terms = isRent ? `${name} · ${seller} · rent ${days}d` : seller;
    const cost = `${pts(price)}${isRent ? '/day' : ''} $KORL`;
    row.append(el('b', null, subject), el('small', null, terms), el('em', null, cost));
    box.append(row);
    if (seller.toLowerCase() === myKey()) continue;
    const verb = isRent ? 'Rent' : 'Buy';
    const success = isRent ? '🏠 Rented! You carry the title now.' : "💎 It's yours!";
    const label = `${verb} ${subject}`;
    const pay = (button: HTMLButtonElement) =>
      korlPay(isRent ? 'rent' : 'buy', { listing: id }, button, success, label);
    const button = v3Btn(row, verb, pay);
    button.dataset.meant = `${verb} it`;
    disableFor(button, isRent && whyNotRent(buildings, code));
  }
}
