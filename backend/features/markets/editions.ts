import { ALL_KORL } from '../../../records/wallet/payments.ts';
import { coinsFor } from '../../city/coin-prices.ts';
import { needFairPrices } from '../../city/coins/favours.ts';
import { isReserved } from '../../city/coins/reservations.ts';
import { itemByCode } from '../../city/economy/catalogue.ts';
import { limitedPrice } from '../../city/economy/limited-buildings.ts';
import { needPlace, newBuilding, type Plot, placeBuilding } from '../../city/plots/buildings.ts';
import { type Call, int, need, oneOf, optional, type Player, proc, type Reading } from '../../define.ts';
import { scarceEdition } from './edition-sales.ts';

interface OwnedEdition {
  id: number;
  code: string;
  is_placed: boolean;
  rented: boolean;
}

export async function ownEdition(call: Reading, me: Player, id: number) {
  const edition =
    await call.one<OwnedEdition>`select id, code, exists (select from plots where edition = editions.id) as is_placed,
      coalesce(rented_until > ${call.now}, false) as rented
    from editions where id = ${id} and owner = ${me.id}`;
  need(edition, 'not_yours');
  return edition;
}

/** Places an edition from storage on an empty plot, for free. */
export const empire_ed_place = proc(
  { p_id: int, p_x: int, p_y: int },
  async (call, { p_id, p_x: x, p_y: y }) => {
    const me = await call.me();
    const { code, is_placed } = await ownEdition(call, me, p_id);
    const plot =
      await call.one<Plot>`select item, listing from plots where x = ${x} and y = ${y} and owner = ${me.id}`;
    need(plot && plot.item === null && !is_placed, 'need_empty_plot');
    need(plot.listing === null, 'listed');
    const item = itemByCode.get(code);
    need(item, 'bad_item');
    await needPlace(call, item, [{ x, y }]);
    await placeBuilding(call, [{ x, y }], { ...newBuilding(item, call.now), edition: p_id });
    return true;
  },
);

/** Closes open listings, unless a buyer is paying for one right now. */
async function close(call: Call, edition: number, kind: 'sale' | 'rent') {
  need(!(await isReserved(call, scarceEdition(edition).thing)), 'listing_busy');
  return call.one`update edition_listings set closed_at = ${call.now}
    where edition = ${edition} and kind = ${kind} and closed_at is null returning id`;
}

/** Editions bought with play money can't be sold below their price. */
async function needFairPrice(call: Call, seller: Player, code: string, korl: number) {
  const worth = limitedPrice(code);
  need(!call.isPlayMoney || korl >= worth, 'price_low');
  await needFairPrices(call, seller, await coinsFor(call, worth), { korl });
}

/** Offers an edition to other players. A new offer replaces the last one of the same kind. */
export const empire_ed_list = proc(
  { p_id: int, p_kind: oneOf('sale', 'rent'), p_price: int, p_days: optional(int) },
  async (call, { p_id, p_kind: kind, p_price: price, p_days }) => {
    const me = await call.me();
    const { code, is_placed, rented } = await ownEdition(call, me, p_id);
    need(await call.one`select player from wallets where player = ${me.id}`, 'no_wallet');
    const days = kind === 'rent' ? p_days : null;
    need(kind === 'sale' || (days && days >= 1 && days <= 30), 'bad_days');
    need(price > 0, 'bad_price');
    need(price * (days ?? 1) <= ALL_KORL, 'price_cap');
    need(kind === 'sale' || (is_placed && !rented), 'place_first');
    if (kind === 'sale') await needFairPrice(call, me, code, price);
    await close(call, p_id, kind);
    await call.insert('edition_listings', [
      { edition: p_id, seller: me.id, kind, price, days, listed_at: call.now },
    ]);
    return true;
  },
);

export const empire_ed_unlist = proc({ p_listing: int }, async (call, { p_listing }) => {
  const me = await call.me();
  const listing = await call.one<{
    edition: number;
    kind: 'sale' | 'rent';
  }>`select edition, kind from edition_listings
    where id = ${p_listing} and seller = ${me.id} and closed_at is null`;
  need(listing, 'listing_gone');
  await close(call, listing.edition, listing.kind);
  return true;
});
