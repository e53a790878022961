/** Rentals of jet skis and kayaks, from the beach hut or other players. */
import { type CraftPrice, MAX_RENTALS, RENTAL_DAYS } from '../../../records/markets/beach-rentals.ts';
import { DAY, MINUTE } from '../../../records/time.ts';
import { type Call, need, needAgreed, type Order, type Player, type Reading, Refused } from '../../define.ts';
import { recordDeal } from '../coins/favours.ts';
import { needBelowLimit, needNoOpenPayment, openOrders } from '../coins/orders.ts';
import { hutPrices } from '../economy/markets/rentals.ts';
import { afterTax } from '../economy/markets/taxes.ts';
import { vehicles } from '../economy/vehicles.ts';
import { inform } from '../players/notices.ts';

export interface Craft extends CraftPrice {
  id: number;
  model: string;
  owner: Player;
  isOffered: boolean;
  isOut: boolean;
  /** The last raise of the price in coins. */
  raised_at: Date | null;
}

/** Pages may show the old price for this long. */
const STALE_PRICE_MS = 10 * MINUTE;

/** The price of a day; undefined for vehicles that can't be rented. */
export function hutPriceOf(model: string | null) {
  return new Map(Object.entries(hutPrices)).get(model ?? '');
}

/** Also finds craft that are no longer offered. */
export async function craftOf(call: Reading, id: number | null): Promise<Craft> {
  type Row = CraftPrice & Pick<Craft, 'model' | 'isOffered' | 'raised_at'> & { owner: string };
  const row = await call.one<Row>`select owner, model, coalesce(price, 0) as price, korl, raised_at,
      vehicle is not null as "isOffered"
    from vehicles left join craft_offers on vehicle = id where id = ${id}`;
  need(id !== null && row && hutPriceOf(row.model), 'listing_gone');
  const owner = await call.one<Player>`select * from players where id = ${row.owner}`;
  need(owner, 'listing_gone');
  return { ...row, id, owner, isOut: await isRented(call, id) };
}

export async function isRented(call: Reading, vehicle: number) {
  const ride = await call.one`select id from craft_rides where vehicle = ${vehicle} and until > ${call.now}`;
  return Boolean(ride);
}

/** Only one player at a time can pay for it. */
export function scarceCraft(vehicle: number | null) {
  return { thing: `craft ${vehicle}`, left: 1 };
}

export async function needRide(call: Reading, rider: Player, days: number, order?: Order) {
  need(RENTAL_DAYS.includes(days), 'bad_days');
  const rides = await call.all`select id from craft_rides where rider = ${rider.id} and until > ${call.now}`;
  needBelowLimit(rides.length, await openOrders(call, rider, ['water'], order), MAX_RENTALS, 'max_rentals');
}

export function needCraft(rider: Player, craft: Craft, coin: keyof CraftPrice) {
  need(craft.isOffered && craft[coin] && !craft.isOut, 'listing_gone');
  need(craft.owner.id !== rider.id, 'own_listing');
}

/** Tells the owner, if the craft belongs to a player. */
export async function ride(
  call: Call,
  rider: Player,
  craft: { id: number | null; model: string; owner?: Player },
  days: number,
) {
  await call.all`delete from craft_rides where until <= ${call.now}`;
  const until = new Date(call.now.getTime() + days * DAY);
  await call.insert('craft_rides', [{ rider: rider.id, model: craft.model, vehicle: craft.id, until }]);
  if (!craft.owner) return;
  const name = vehicles.find(({ code }) => code === craft.model)?.name;
  const text = `🏄 ${rider.handle} rents your ${name} for ${days} ${days === 1 ? 'day' : 'days'}`;
  await inform(call, [craft.owner.id], { about: scarceCraft(craft.id).thing, text, screen: 'water' });
}

/** The owner gets the craft back, so the whole price counts as a gain. */
export async function rentFromPlayer(
  call: Call,
  rider: Player,
  craft: Craft,
  days: number,
  agreed: number | null,
) {
  needCraft(rider, craft, 'price');
  needAgreed(craft.price, agreed);
  // Old pages don't send the price that the player agreed to, and only know this refusal.
  const isNews = craft.raised_at && craft.raised_at.getTime() > call.now.getTime() - STALE_PRICE_MS;
  need(agreed !== null || !isNews, 'listing_gone');
  await needNoOpenPayment(call, rider, scarceCraft(craft.id));
  const paid = days * craft.price;
  need(rider.balance >= paid, 'no_coins');
  const worth = days * (hutPriceOf(craft.model) ?? 0);
  await recordDeal(call, { player: rider, gain: worth - paid }, { player: craft.owner, gain: paid }).catch(
    (failure) => {
      throw failure.code === 'gives_too_much' ? new Refused('too_dear') : failure;
    },
  );
  await ride(call, rider, craft, days);
  await call.pay(rider.id, -paid, 'beach rental');
  await call.pay(craft.owner.id, afterTax(paid, 'rental'), 'beach rental');
}
