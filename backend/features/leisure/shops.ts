/** Players sell food to each other in the Market Hall, for coins or $KORL. */
import { type ShopListing, shopRules } from '../../../records/leisure/food.ts';
import { WEEK } from '../../../records/time.ts';
import { ALL_KORL } from '../../../records/wallet/payments.ts';
import { coinsFor } from '../../city/coin-prices.ts';
import { mostToGive, needFairPrices, recordDeal, recordFavours } from '../../city/coins/favours.ts';
import { openOrders } from '../../city/coins/orders.ts';
import { isReserved } from '../../city/coins/reservations.ts';
import { foodInDeals } from '../../city/economy/markets/food.ts';
import { afterTax } from '../../city/economy/markets/taxes.ts';
import { coins, int, need, type Order, oneOf, proc, reads, sale, text, unlessRefused } from '../../define.ts';
import { mayOpenShop, notifySeller, offerOf, sidesOf } from './food-offers.ts';
import { foodOf, moveFood } from './pantry.ts';

/** Closed offers are deleted after this time, unless a buyer may still pay for one. */
const RETENTION_MS = WEEK;

/** Offers per food and currency. The next ones follow when these are sold out. */
const MAX_OFFERS = 5;

/** Offers by food, cheapest first, and all of the player's own. Shows only as much as the player's limits allow. */
export const empire_shops = reads({}, async (call): Promise<ShopListing[]> => {
  const me = await call.signedInPlayer();
  const spare = me ? await mostToGive(call, me) : Number.POSITIVE_INFINITY;
  type Row = Omit<ShopListing, 'mine'> & { isNeighbour: boolean };
  const offers = await call.all<Row>`
    select offers.id, code, qty, handle as seller, price, currency, is_neighbour as "isNeighbour"
    from foods cross join unnest(array['coins', 'korl']) money cross join lateral (
      (select id, seller, qty, price, currency from food_offers
        where food_offers.code = foods.code and currency = money and qty > 0 order by price, id limit ${MAX_OFFERS})
      union
      select id, seller, qty, price, currency from food_offers
        where food_offers.code = foods.code and currency = money and qty > 0 and seller = ${me?.id ?? null}
    ) offers join players on players.id = seller
    order by sort, currency, price, offers.id`;
  // Play money counts like coins.
  const korl = call.isPlayMoney ? await unlessRefused(coinsFor(call, ALL_KORL)) : 0;
  const inCoins = { coins: 1, korl: (korl ?? 0) / ALL_KORL };
  const mostPieces = ({ seller, isNeighbour, currency, code, price, qty }: Row) => {
    const gain = price * inCoins[currency] - foodInDeals(code, true).buyer;
    const isFree = isNeighbour || seller === me?.handle || gain <= 0;
    return isFree ? qty : Math.min(qty, Math.floor(spare / gain));
  };
  return offers
    .map((offer) => ({ ...offer, qty: mostPieces(offer) }))
    .filter(({ qty }) => qty)
    .map(({ isNeighbour, ...offer }) => ({ ...offer, mine: offer.seller === me?.handle }));
});

export const empire_shop_list = proc(
  { p_code: text, p_qty: int, p_price: coins, p_currency: oneOf('coins', 'korl') },
  async (call, { p_code: code, p_qty: qty, p_price: price, p_currency: currency }) => {
    const me = await call.me();
    const { mostListings, mostPieces, mostPrice } = shopRules;
    need(qty > 0 && qty <= mostPieces, 'bad_qty');
    need(price <= mostPrice, 'bad_price');
    need(await mayOpenShop(call, me), 'need_shop');
    const wallet = await call.one`select player from wallets where player = ${me.id}`;
    need(wallet || currency === 'coins', 'no_wallet');
    const open = await call.all`select id from food_offers where seller = ${me.id} and qty > 0`;
    need(open.length < mostListings, 'shop_full');
    await needFairPrices(call, me, foodOf(code).sell, currency === 'korl' ? { korl: price } : { price });
    await moveFood(call, me.id, { [code]: -qty });
    const before = new Date(call.now.getTime() - RETENTION_MS);
    await call.all`delete from food_offers where seller = ${me.id} and qty = 0 and listed_at < ${before}
      and not exists (select from payments where kind = 'shop' and listing = food_offers.id and outcome is null)`;
    await call.insert('food_offers', [{ seller: me.id, code, qty, price, currency, listed_at: call.now }]);
    return true;
  },
);

export const empire_shop_unlist = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const { seller, code, qty } = await offerOf(call, p_id);
  need(seller.id === me.id && qty, 'listing_gone');
  need(!(await isReserved(call, reservationKey(p_id))), 'listing_busy');
  await call.all`update food_offers set qty = 0 where id = ${p_id}`;
  await moveFood(call, me.id, { [code]: qty });
  return true;
});

function reservationKey(offer: number | null) {
  return `food ${offer}`;
}

export const empire_shop_buy = proc({ p_id: int, p_qty: int }, async (call, { p_id, p_qty: pieces }) => {
  const me = await call.me();
  const offer = await offerOf(call, p_id);
  const { seller, code, price, currency } = offer;
  need(pieces > 0, 'bad_qty');
  need(currency === 'coins' && offer.qty >= pieces, 'listing_gone');
  need(seller.id !== me.id, 'own_listing');
  await recordDeal(call, ...(await sidesOf(call, me, offer, pieces)));
  await call.all`update food_offers set qty = qty - ${pieces}, sold = sold + ${pieces} where id = ${p_id}`;
  await call.pay(me.id, -pieces * price, 'food');
  await call.pay(seller.id, afterTax(pieces * price, 'sale'), 'food sold');
  await moveFood(call, me.id, { [code]: pieces });
  await notifySeller(call, offer);
  return true;
});

/** The page sends the number of pieces as the order's code. */
function piecesOf({ code }: Order) {
  const pieces = Number(code);
  need(Number.isInteger(pieces) && pieces > 0 && pieces <= shopRules.mostPieces, 'bad_qty');
  return pieces;
}

/** Sells food for $KORL, which goes to the seller's wallet. Only one player at a time can pay for an offer. */
export const shop = sale({
  async offer(call, buyer, order) {
    const offer = await offerOf(call, order.listing);
    const pieces = piecesOf(order);
    need(offer.currency === 'korl' && offer.qty >= pieces, 'listing_gone');
    const open = (await openOrders(call, buyer, ['shop'], order)).filter(
      ({ listing }) => listing === offer.id,
    );
    need(offer.qty >= open.reduce((sum, other) => sum + piecesOf(other), pieces), 'unpaid_orders');
    need(offer.seller.id !== buyer.id, 'own_listing');
    const sides = await sidesOf(call, buyer, offer, pieces);
    return { price: { korl: pieces * offer.price }, seller: offer.seller.id, sides };
  },
  scarce: async (_call, { listing }) => ({ thing: reservationKey(listing), left: 1, isStock: true }),
  // The sale counts even if the seller has withdrawn the offer. The food then comes from their pantry.
  async handOver(call, buyer, order) {
    const offer = await offerOf(call, order.listing);
    const pieces = piecesOf(order);
    await recordFavours(call, ...(await sidesOf(call, buyer, offer, pieces)));
    const fromShop = Math.min(offer.qty, pieces);
    await call.all`update food_offers set qty = qty - ${fromShop}, sold = sold + ${pieces}
      where id = ${offer.id}`;
    await moveFood(call, offer.seller.id, { [offer.code]: fromShop - pieces });
    await moveFood(call, buyer.id, { [offer.code]: pieces });
    await notifySeller(call, offer);
  },
});
