/** Players buy Village homes from the Village or from their owners, for $KORL. */
import { MAX_HOMES, VILLAGES, VSZ } from '../../../../records/worlds/village/layout.ts';
import { coinsFor } from '../../../city/coin-prices.ts';
import { recordFavours, saleSides } from '../../../city/coins/favours.ts';
import { needBelowLimit, openOrders } from '../../../city/coins/orders.ts';
import { inKorl } from '../../../city/economy/amounts.ts';
import { inform } from '../../../city/players/notices.ts';
import { giveHome, type Home, homeBy, homesOf, lotOf } from '../../../city/village/homes.ts';
import { makeRoomInVillage } from '../../../city/village/residents.ts';
import { deedHomes } from '../../../content/shops/deeds.ts';
import { homeSizes } from '../../../content/village/homes.ts';
import { need, type Order, type Player, type Reading, sale } from '../../../define.ts';

/** The name under which a home is reserved during a payment. */
export function reservationKey(id: number) {
  return `village home ${id}`;
}

/** For both sides, a home is worth its price in city coins. */
async function sidesOf(call: Reading, buyer: Player, seller: Player, { value }: Home, korl: number) {
  const worth = { worth: value };
  return saleSides(
    call,
    { player: buyer, ...worth },
    { player: seller, ...worth },
    await coinsFor(call, korl),
    true,
  );
}

async function needRoom(call: Reading, buyer: Player, order: Order) {
  const open = await openOrders(call, buyer, ['vhome', 'vbuy'], order);
  needBelowLimit((await homesOf(call, buyer)).length, open, MAX_HOMES, 'max_village_homes');
}

async function scarce(_call: Reading, { listing }: Order) {
  return { thing: reservationKey(lotOf(listing).id), left: 1 };
}

/** Sells a home that belongs to the Village. */
export const vhome = sale({
  scarce,
  async offer(call, buyer, order) {
    const { id, size } = lotOf(order.listing);
    need(!deedHomes.has(id), 'deed_onchain');
    need(!(await homeBy(call, id)), 'listing_gone');
    await needRoom(call, buyer, order);
    return { price: { korl: homeSizes[size].korl } };
  },
  async handOver(call, buyer, { listing }) {
    const { id } = lotOf(listing);
    need(!(await homeBy(call, id)), 'listing_gone');
    await giveHome(call, buyer, id);
    await makeRoomInVillage(call);
  },
});

async function sellerOf(call: Reading, { listing }: Order) {
  const home = await homeBy(call, lotOf(listing).id);
  const seller = await call.one<Player>`select * from players where id = ${home?.owner}`;
  need(home && seller, 'listing_gone');
  return { home, seller };
}

/** Sells another player's home. The price goes to the owner's wallet. */
export const vbuy = sale({
  scarce,
  async offer(call, buyer, order) {
    const { home, seller } = await sellerOf(call, order);
    need(home.ask, 'listing_gone');
    need(seller.id !== buyer.id, 'own_listing');
    await needRoom(call, buyer, order);
    const sides = await sidesOf(call, buyer, seller, home, home.ask);
    return { price: { korl: home.ask }, seller: seller.id, sides, seen: `${seller.id} ${home.ask}` };
  },
  // The sale counts even if the owner has withdrawn the offer.
  async handOver(call, buyer, order) {
    const { home, seller } = await sellerOf(call, order);
    const [from, korl] = (order.seen ?? '').split(' ');
    need(from === seller.id, 'listing_gone');
    await recordFavours(call, ...(await sidesOf(call, buyer, seller, home, Number(korl))));
    await giveHome(call, buyer, home.id);
    const { village, size } = lotOf(home.id);
    await inform(call, [seller.id], {
      about: reservationKey(home.id),
      text: `🏡 ${buyer.handle} bought your ${VSZ[size]} in ${VILLAGES[village - 1]?.name} for ${inKorl(Number(korl))}`,
      screen: 'village',
    });
  },
});
