/** Players sell their plots, with all that stands on them, for coins or $KORL. */
import { NOT_FOR_SALE } from '../../../records/buildings.ts';
import { PROPERTY_PRICES } from '../../../records/markets/property.ts';
import { owedOn } from '../../city/coins/agreements/mortgages.ts';
import { fairKorlPrices, fairPrices, needFairPrices } from '../../city/coins/favours.ts';
import { isReserved } from '../../city/coins/reservations.ts';
import {
  buyForCoins,
  listingOf,
  needBuyer,
  type Prices,
  putOnMarket,
  scarceOf,
  sell,
  sidesOf,
  takeOffMarket,
  whyNotHave,
} from '../../city/markets/listings.ts';
import { isAsGood, isOnIsland, propertyOf, stateOf, worthFor } from '../../city/markets/property.ts';
import { ownBuilding, ownPlot } from '../../city/plots/buildings.ts';
import { repairBuilding } from '../../city/plots/repair-building.ts';
import { amount, int, need, optional, proc, Refused, reads, sale } from '../../define.ts';

function needPrices({ price, korl }: Prices) {
  need(price || korl, 'bad_price');
  need(!price || price >= PROPERTY_PRICES.coins, 'bad_price');
  need(!korl || korl >= PROPERTY_PRICES.korl, 'bad_price');
  need(Math.max(price, korl ?? 0) <= PROPERTY_PRICES.most, 'price_cap');
}

/** The price ranges in coins and in $KORL that a player can ask for a plot and what stands on it. */
export const empire_sale_prices = reads({ p_x: int, p_y: int }, async (call, { p_x: x, p_y: y }) => {
  const me = await call.me();
  const plot = await ownPlot(call, me, { x, y });
  const front =
    plot.item === null ? plot : await ownPlot(call, me, await ownBuilding(call, me, plot, 'nothing_here'));
  const worth = await worthFor(call, me, propertyOf(front));
  const within = (least: number, range: { least: number; most: number }) => {
    const from = Math.min(PROPERTY_PRICES.most, Math.max(least, range.least));
    return { least: from, most: Math.max(from, Math.min(PROPERTY_PRICES.most, range.most)) };
  };
  return {
    coins: within(PROPERTY_PRICES.coins, await fairPrices(call, me, worth)),
    korl: within(PROPERTY_PRICES.korl, await fairKorlPrices(call, me, worth)),
  };
});

export const empire_list_sale2 = proc(
  { p_x: int, p_y: int, p_price: optional(amount), p_korl: optional(amount) },
  async (call, { p_x: x, p_y: y, p_price, p_korl }) => {
    const me = await call.me();
    const prices = { price: p_price ?? 0, korl: p_korl || null };
    needPrices(prices);
    const plot = await ownPlot(call, me, { x, y });
    const isEmpty = plot.item === null;
    const front = isEmpty ? plot : await ownPlot(call, me, await ownBuilding(call, me, plot, 'nothing_here'));
    const property = propertyOf(front);
    need(isEmpty || (property.item && property.item.lvl < NOT_FOR_SALE), 'trophy_plot');
    need(front.item === null || !front.damaged_at, 'damaged');
    need(front.item === null || !(await owedOn(call, front)), 'mortgaged');
    need(!prices.price || !isOnIsland(property), 'island_korl');
    const wallet = await call.one`select player from wallets where player = ${me.id}`;
    need(wallet || !prices.korl, 'no_wallet');
    await needFairPrices(call, me, await worthFor(call, me, property), prices);
    await putOnMarket(call, me, property, prices);
    return true;
  },
);

export const empire_unlist = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const listing = await listingOf(call, p_id);
  need(listing.isOpen && listing.seller.id === me.id, 'listing_gone');
  need(!(await isReserved(call, scarceOf(listing).thing)), 'listing_busy');
  await takeOffMarket(call, p_id);
  return true;
});

/** Refuses what `empire_buy_listing` would refuse, before the player is asked to confirm. */
export const empire_may_buy = reads({ p_id: int }, async (call, { p_id }) => {
  await needBuyer(call, await call.me(), await listingOf(call, p_id));
});

export const empire_buy_listing = proc({ p_id: int }, async (call, { p_id }) => {
  await buyForCoins(call, await call.me(), await listingOf(call, p_id));
  return true;
});

/** Sells a property for $KORL, which goes to the seller's wallet. */
export const plot = sale({
  async offer(call, buyer, order) {
    const listing = await listingOf(call, order.listing);
    const refusal = await whyNotHave(call, buyer, listing, 'korl');
    if (refusal) throw new Refused(refusal);
    const seen = JSON.stringify(await stateOf(call, listing.property));
    const sides = await sidesOf(call, buyer, listing, 'korl');
    return { price: { korl: listing.korl ?? 0 }, seller: listing.seller.id, sides, seen };
  },
  scarce: async (call, order) => scarceOf(await listingOf(call, order.listing)),
  // The sale counts even if the seller has withdrawn the offer.
  async handOver(call, buyer, { listing: id, seen }) {
    const listing = await listingOf(call, id);
    const isFair = !seen || isAsGood(await stateOf(call, listing.property), JSON.parse(seen));
    need(isFair, 'listing_gone');
    // Repairs a building that was damaged during the payment, as damaged ones aren't for sale.
    await repairBuilding(call, listing.property.front);
    await sell(call, buyer, listing, 'korl');
  },
});
