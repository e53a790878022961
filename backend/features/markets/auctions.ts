/** The Auction House: players sell their property to the highest bidder, for $KORL. */
import { AUCTION, type AuctionRow, type AuctionView, lowestBid } from '../../../records/markets/auctions.ts';
import type { ItemLook } from '../../../records/markets/offers.ts';
import { MINUTE } from '../../../records/time.ts';
import { aboutAuction } from '../../city/coins/agreements/bids.ts';
import { fairBids, needFairPrices } from '../../city/coins/favours.ts';
import { inKorl } from '../../city/economy/amounts.ts';
import { timeLeft } from '../../city/economy/markets/auctions.ts';
import { needAllowedBid, needFree, needPrice, needWallet, wonByLeading } from '../../city/markets/bids.ts';
import { thingOf, unboundThings } from '../../city/markets/wares/wares.ts';
import { inform } from '../../city/players/notices.ts';
import { withdrawNotices } from '../../city/withdraw-notices.ts';
import { type Call, coins, int, need, type Player, proc, type Reading, reads, text } from '../../define.ts';

export interface Auction {
  id: number;
  kind: string;
  thing: number;
  item: ItemLook;
  seller: string;
  start: number;
  ends_at: Date;
}

export const empire_auctions = reads({}, async (call): Promise<AuctionView> => {
  const me = await call.me();
  const wallet = await call.one<{ address: string }>`select address from wallets where player = ${me.id}`;
  return {
    wallet: wallet?.address ?? '',
    won: await call.all`select item, price, until, id as offer from offers
      where bidder = ${me.id} and auction is not null and status = 'accepted' and until > ${call.now}
      order by until`,
    open: await call.all<AuctionRow>`select auctions.id, item, start, top.price as top, handle as seller, ends_at,
        (select count(*) from auction_bids where auction = auctions.id) as bids,
        coalesce(top.bidder = ${me.id}, false) as leader, seller = ${me.id} as mine
      from auctions join players on players.id = seller
        left join lateral (select price, bidder from auction_bids
          where auction = auctions.id order by price desc limit 1) as top on true
      where closed_at is null and ends_at > ${call.now} order by ends_at, auctions.id`,
    my_items: await sellable(call, me),
  };
});

/** The player's property that can be auctioned now. */
async function sellable(call: Reading, me: Player) {
  const items: AuctionView['my_items'] = [];
  for (const { kind, id, thing } of await unboundThings(call, me))
    if (!(await thing.whyNot())) items.push({ kind, id, item: thing.item });
  return items;
}

export const empire_auction_create = proc(
  { p_kind: text, p_id: int, p_start: coins, p_hours: int },
  async (call, { p_kind: kind, p_id, p_start: start, p_hours: hours }) => {
    const me = await call.me();
    needPrice(start, AUCTION.least);
    need(AUCTION.hours.includes(hours), 'bad_hours');
    const thing = await thingOf(call, kind, p_id);
    need(thing.owner.id === me.id, 'listing_gone');
    await needFree(call, thing, kind, p_id);
    await needWallet(call, me);
    await needFairPrices(call, me, thing.worth, { korl: start });
    const { item } = thing;
    const ends_at = new Date(call.now.getTime() + hours * 60 * MINUTE);
    await call.insert('auctions', [{ kind, thing: p_id, item, seller: me.id, start, ends_at }]);
    return true;
  },
);

/** A running auction, with the highest bidder and the lowest possible bid. */
async function openAuction(call: Reading, id: number) {
  const auction = await call.one<Auction>`select * from auctions
    where id = ${id} and closed_at is null and ends_at > ${call.now}`;
  need(auction, 'auction_over');
  const top = await call.one<{ bidder: string; price: number }>`select bidder, price from auction_bids
    where auction = ${id} order by price desc limit 1`;
  return { ...auction, leader: top?.bidder, least: lowestBid(auction.start, top?.price) };
}

/** Whether the bidder's wallet holds enough, as far as the city knows. */
export async function isCovered(call: Reading, { bidder, amount }: { bidder: string; amount: number }) {
  return Boolean(await call.one`select from wallets where player = ${bidder} and korl >= ${amount}`);
}

/** Whether the player has won an auction in the last week, but hasn't paid. */
async function hasFailed(call: Reading, player: Player) {
  return (await wonByLeading(call, player)).some(({ status }) => ['not paid', 'cancelled'].includes(status));
}

/** Refuses players who can't have the item, or can't pay this price. */
async function needBidder(call: Reading, me: Player, { kind, thing }: Auction, price: number) {
  await needAllowedBid(call, await thingOf(call, kind, thing), me, { price, currency: 'korl' });
  await needWallet(call, me);
  need(!(await hasFailed(call, me)), 'bid_unpaid');
  need(await isCovered(call, { bidder: me.id, amount: price }), 'bid_uncovered');
}

/** The lowest bid that isn't a gift to this player. Refuses players who can't bid before they enter an amount. */
export const empire_auction_least = reads({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const auction = await openAuction(call, p_id);
  const fair = await fairBids(call, me, await thingOf(call, auction.kind, auction.thing), true);
  const least = Math.max(auction.least, fair.least);
  await needBidder(call, me, auction, least);
  return least;
});

export const empire_auction_bid = proc(
  { p_id: int, p_price: coins },
  async (call, { p_id, p_price: price }) => {
    const me = await call.me();
    needPrice(price);
    const auction = await openAuction(call, p_id);
    const { item, ends_at, leader, least } = auction;
    await needBidder(call, me, auction, price);
    need(price >= least, 'bid_low');
    await call.insert('auction_bids', [{ auction: p_id, bidder: me.id, price }]);
    const left = timeLeft((ends_at.getTime() - call.now.getTime()) / MINUTE);
    const end = new Date(call.now.getTime() + left * MINUTE);
    await call.all`update auctions set ends_at = ${end} where id = ${p_id}`;
    await withdrawNotices(call, aboutAuction(p_id), me.id);
    const text = `🔨 Somebody bids ${inKorl(price)} for ${item.name}, more than you`;
    if (leader && leader !== me.id) await notifyBidders(call, p_id, [leader], text, end);
    return true;
  },
);

export const empire_auction_cancel = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const { seller } = await openAuction(call, p_id);
  need(seller === me.id, 'auction_over');
  need(!(await call.one`select id from auction_bids where auction = ${p_id}`), 'has_bids');
  await close(call, p_id);
  return true;
});

/** Notifies bidders or the seller. The notices never name a bidder. */
export function notifyBidders(call: Call, id: number, players: string[], text: string, until?: Date) {
  return inform(call, players, { about: aboutAuction(id), text, screen: 'auction', ...(until && { until }) });
}

export function close(call: Call, id: number) {
  return call.all`update auctions set closed_at = ${call.now} where id = ${id}`;
}
