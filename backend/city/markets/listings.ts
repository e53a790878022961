import type { OwnListing } from '../../../records/markets/property.ts';
import { plotKey } from '../../../records/plots.ts';
import {
  type Call,
  need,
  type Player,
  type Reading,
  Refused,
  recordPart,
  type Scarce,
} from '../../define.ts';
import { coinsFor } from '../coin-prices.ts';
import { recordFavours, saleSides, whyNotAgree } from '../coins/favours.ts';
import { needNoOpenPayment } from '../coins/orders.ts';
import { isReserved } from '../coins/reservations.ts';
import { markEarlyShops } from '../coins/starter-boost.ts';
import { recordAction, recordSideEffect } from '../earning/doings.ts';
import { inCoins, inKorl } from '../economy/amounts.ts';
import { afterTax } from '../economy/markets/taxes.ts';
import { addNews } from '../hall/news.ts';
import { inform } from '../players/notices.ts';
import type { Plot } from '../plots/buildings.ts';
import type { Point } from '../plots/ground.ts';
import { type Property, propertyOf, transferProperty, whyNotOwn, worthFor } from './property.ts';

/** The seller accepts coins, $KORL or either. */
export interface Prices {
  /** 0 if it isn't for sale for coins. */
  price: number;
  korl: number | null;
}

export interface Listing extends Prices {
  id: number;
  seller: Player;
  property: Property;
  isOpen: boolean;
}

export async function putOnMarket(call: Call, seller: Player, property: Property, { price, korl }: Prices) {
  const { x, y, item } = property.front;
  const listing = await call.one<{ id: number }>`
    insert into plot_listings (x, y, seller, item, price, korl, listed_at)
    values (${x}, ${y}, ${seller.id}, ${item}, ${price}, ${korl}, ${call.now}) returning id`;
  const plots = JSON.stringify(property.points.map((point) => ({ x: point.x, y: point.y })));
  await call.all`update plots set listing = ${listing?.id}
    where (x, y) in (select x, y from json_to_recordset(${plots}) as sold (x int, y int))`;
}

export function takeOffMarket(call: Call, listing: number) {
  return call.all`update plots set listing = null where listing = ${listing}`;
}

export function listingsOf(call: Reading, player: Player) {
  return call.all<OwnListing>`select id, x, y, price, korl from plot_listings join plots using (x, y)
    where listing = id and owner = ${player.id} order by listed_at desc, id desc`;
}

export const ownListings = recordPart(async (call, me) => ({
  perks: { listings: await listingsOf(call, me) },
}));

/** Whether a player is paying for one of the seller's listings. */
export async function isBeingPaid(call: Reading, seller: Player) {
  for (const point of await listingsOf(call, seller)) if (await isReserved(call, thingAt(point))) return true;
  return false;
}

/** Also finds withdrawn listings, as long as the seller still owns the same property. */
export async function listingOf(call: Reading, id: number | null): Promise<Listing> {
  type Row = Prices & { seller: string; x: number; y: number; item: string | null };
  const row = await call.one<Row>`select * from plot_listings where id = ${id} and sold_at is null`;
  need(row && id, 'listing_gone');
  const front = await call.one<Plot>`select * from plots where x = ${row.x} and y = ${row.y}
    and owner = ${row.seller} and item is not distinct from ${row.item}`;
  const seller = await call.one<Player>`select * from players where id = ${row.seller}`;
  need(front && seller, 'listing_gone');
  const isOpen = front.listing === id;
  return { id, price: row.price, korl: row.korl, seller, property: propertyOf(front), isOpen };
}

function thingAt({ x, y }: Point) {
  return `property ${plotKey(x, y)}`;
}

/** Only one player at a time can pay for it. */
export function scarceOf({ property }: Pick<Listing, 'property'>): Scarce {
  return { thing: thingAt(property.front), left: 1 };
}

export async function sidesOf(
  call: Reading,
  buyer: Player,
  { seller, property, price, korl }: Listing,
  coin: keyof Prices,
) {
  const isKorl = coin === 'korl';
  return saleSides(
    call,
    { player: buyer, worth: await worthFor(call, buyer, property) },
    { player: seller, worth: await worthFor(call, seller, property) },
    isKorl ? await coinsFor(call, korl ?? 0) : price,
    isKorl,
  );
}

/** Returns the code of a refusal at any price, or null. */
export async function whyNotHave(call: Reading, buyer: Player, listing: Listing, coin: keyof Prices) {
  if (!listing.isOpen || !listing[coin]) return 'listing_gone';
  if (listing.seller.id === buyer.id) return 'own_listing';
  return whyNotOwn(call, buyer, listing.property);
}

/** The same for coins, without checking the balance. */
export async function whyNotBuy(call: Reading, buyer: Player, listing: Listing) {
  const refusal = await whyNotHave(call, buyer, listing, 'price');
  if (refusal) return refusal;
  const unfair = await whyNotAgree(call, ...(await sidesOf(call, buyer, listing, 'price')));
  return unfair === 'gives_too_much' ? 'too_dear' : unfair;
}

/** All checks must be done by now. */
export async function sell(call: Call, buyer: Player, listing: Listing, coin: keyof Prices) {
  await recordFavours(call, ...(await sidesOf(call, buyer, listing, coin)));
  // Comes first, as partners may get some of it back.
  if (coin === 'price') await call.pay(listing.seller.id, afterTax(listing.price, 'sale'), 'property sold');
  await transferProperty(call, buyer, listing.property);
  await call.all`update plot_listings set buyer = ${buyer.id}, sold_at = ${call.now} where id = ${listing.id}`;
  await recordAction(call, buyer, 'tradeProperty');
  await recordSideEffect(call, buyer, 'buyLand', listing.property.points.length);
  await recordSideEffect(call, listing.seller, 'tradeProperty');
  const { front, item } = listing.property;
  const price = coin === 'korl' ? inKorl(listing.korl ?? 0) : inCoins(listing.price);
  const names = {
    player: buyer.handle,
    seller: listing.seller.handle,
    building: item?.name ?? 'plot',
    price,
  };
  await addNews(call, 'sale', names, front);
  await inform(call, [listing.seller.id], {
    about: `listing ${listing.id}`,
    text: `🏠 ${buyer.handle} bought your ${names.building} for ${price}`,
    screen: `plot:${front.x},${front.y}`,
  });
}

export async function needBuyer(call: Reading, buyer: Player, listing: Listing) {
  await needNoOpenPayment(call, buyer, scarceOf(listing));
  need(buyer.balance >= listing.price, 'no_coins');
  const refusal = await whyNotBuy(call, buyer, listing);
  if (refusal) throw new Refused(refusal);
}

export async function buyForCoins(call: Call, buyer: Player, listing: Listing) {
  await needBuyer(call, buyer, listing);
  await markEarlyShops(call, buyer.id);
  await sell(call, buyer, listing, 'price');
  await call.pay(buyer.id, -listing.price, 'property');
}
