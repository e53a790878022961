/** The Auction House: players sell what they own to whoever bids most $KORL. */
import { AUCTION, type AuctionRow, type AuctionView, lowestBid } from '../../../records/markets/auctions.ts';
import type { ItemLook } from '../../../records/markets/offers.ts';
import { MINUTE } from '../../../records/time.ts';
import { aboutAuction, heldAs, isBeingPaid } from '../../city/coins/agreements/bids.ts';
import { playerOf } from '../../city/coins/debts.ts';
import { promise } from '../../city/coins/favours.ts';
import { result, timeLeft } from '../../city/economy/markets/auctions.ts';
import {
  type Bid,
  inWords,
  needFitting,
  needFree,
  needPrice,
  needWallet,
  sidesOf,
  timeToPay,
  wonByLeading,
} from '../../city/markets/bids.ts';
import { thingOf, unboundThings } from '../../city/markets/wares/wares.ts';
import { passOver } from '../../city/pass-over.ts';
import { inform } from '../../city/players/notices.ts';
import { tryApart } from '../../database/going-on.ts';
import {
  type Call,
  coins,
  every,
  int,
  need,
  type Player,
  proc,
  type Reading,
  reads,
  text,
  unlessRefused,
} from '../../define.ts';
import { giveUp } from './offers.ts';

interface Auction {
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

/** What a player could auction now. */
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
    const { item } = thing;
    const ends_at = new Date(call.now.getTime() + hours * 60 * MINUTE);
    await call.fill('auctions', [{ kind, thing: p_id, item, seller: me.id, start, ends_at }]);
    return true;
  },
);

/** An auction that still runs. */
async function openAuction(call: Reading, id: number) {
  const auction = await call.one<Auction>`select * from auctions
    where id = ${id} and closed_at is null and ends_at > ${call.now}`;
  need(auction, 'auction_over');
  return auction;
}

/** Whether somebody could pay a bid now, as far as the city knows their wallet. */
async function isCovered(call: Reading, { bidder, amount }: { bidder: string; amount: number }) {
  return Boolean(await call.one`select from wallets where player = ${bidder} and korl >= ${amount}`);
}

/** Whether somebody has won an auction within the last week and not paid. */
async function hasFailed(call: Reading, player: Player) {
  return (await wonByLeading(call, player)).some(({ status }) => ['not paid', 'cancelled'].includes(status));
}

export const empire_auction_bid = proc(
  { p_id: int, p_price: coins },
  async (call, { p_id, p_price: price }) => {
    const me = await call.me();
    needPrice(price);
    const { kind, thing, item, start, ends_at } = await openAuction(call, p_id);
    const top = await call.one<{ bidder: string; price: number }>`select bidder, price from auction_bids
      where auction = ${p_id} order by price desc limit 1`;
    await needFitting(call, await thingOf(call, kind, thing), me, { price, currency: 'korl' });
    await needWallet(call, me);
    need(!(await hasFailed(call, me)), 'bid_unpaid');
    need(await isCovered(call, { bidder: me.id, amount: price }), 'bid_uncovered');
    need(price >= lowestBid(start, top?.price), 'bid_low');
    await call.fill('auction_bids', [{ auction: p_id, bidder: me.id, price }]);
    const left = timeLeft((ends_at.getTime() - call.now.getTime()) / MINUTE);
    const end = new Date(call.now.getTime() + left * MINUTE);
    await call.all`update auctions set ends_at = ${end} where id = ${p_id}`;
    await passOver(call, aboutAuction(p_id), me.id);
    const text = `🔨 Somebody bids ${inKorl(price)} for ${item.name}, more than you`;
    if (top && top.bidder !== me.id) await tellBidders(call, p_id, [top.bidder], text, end);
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

function inKorl(price: number) {
  return inWords({ price, currency: 'korl' });
}

/** Whoever has bid, or sells, learns how it stands; nobody learns who else has bid. */
function tellBidders(call: Call, id: number, players: string[], text: string, until?: Date) {
  return inform(call, players, { about: aboutAuction(id), text, screen: 'auction', ...(until && { until }) });
}

function close(call: Call, id: number) {
  return call.all`update auctions set closed_at = ${call.now} where id = ${id}`;
}

/** Ends auctions whose time is over, and promises for which nobody has paid. */
export const auctioneer = every(5, async (call) => {
  const late = await call.all<Bid>`select * from offers where status = 'accepted' and until <= ${call.now}`;
  for (const bid of late)
    if (!(await isBeingPaid(call, bid.kind, bid.thing)))
      await tryApart(call, `end the bid ${bid.id}`, async () => {
        const status = (await canBeSold(call, bid)) ? 'not paid' : 'gone';
        await call.all`update offers set status = ${status} where id = ${bid.id}`;
        await giveUp(call, bid);
      });
  const over =
    await call.all<Auction>`select * from auctions where closed_at is null and ends_at <= ${call.now}
    and not exists (select from offers where auction = auctions.id and status = 'accepted')`;
  for (const auction of over) await tryApart(call, `end auction ${auction.id}`, () => settle(call, auction));
});

/** Whether whoever was to pay for a thing could have had it: its building may have burned down, or be for sale itself. */
async function canBeSold(call: Call, { kind, thing: id, owner, bidder }: Bid) {
  const thing = await unlessRefused(thingOf(call, kind, id));
  return thing?.owner.id === owner && !(await thing.whyNot(await playerOf(call, bidder)));
}

/** Refuses a bidder who has won more bargains at the same time than others may give them. */
async function promiseTo(
  call: Call,
  { kind, thing: id }: Auction,
  { bidder, amount: price }: { bidder: string; amount: number },
  until: Date,
) {
  const thing = await thingOf(call, kind, id);
  const buyer = await playerOf(call, bidder);
  const sides = await sidesOf(call, thing, buyer, { price, currency: 'korl' });
  await promise(call, { thing: heldAs(kind, id), buyer, until }, ...sides);
  return true;
}

/** Promises the thing to the highest bidder. Who doesn't pay makes room for the next one. */
async function settle(call: Call, auction: Auction): Promise<unknown> {
  const { id, kind, thing, item, seller, start } = auction;
  const bids = await call.all<{ bidder: string; amount: number }>`select bidder, price as amount
    from auction_bids where auction = ${id}`;
  const asked = await call.all<{ bidder: string; until: Date | null }>`select bidder, until from offers
    where auction = ${id} order by id desc`;
  const [last] = asked;
  const best = result(start, bids, new Set(asked.map(({ bidder }) => bidder)));
  // The others may still have to hear that they have lost.
  if (!last || last.until) await passOver(call, aboutAuction(id), last?.bidder);
  if (!best) {
    const what = last ? 'paid' : 'bid';
    await tellBidders(call, id, [seller], `🔨 Nobody ${what} for ${item.name}. It stays yours.`);
    return close(call, id);
  }
  const won = { kind, thing, item, owner: seller, bidder: best.bidder, currency: 'korl', price: best.amount };
  const until = timeToPay(call);
  const covered = await isCovered(call, best);
  if (!covered || !(await unlessRefused(call.apart(() => promiseTo(call, auction, best, until))))) {
    const status = covered ? 'gone' : 'not paid';
    await call.fill('offers', [{ ...won, made_at: call.now, status, auction: id }]);
    await settle(call, auction);
    const how = last ? `Whoever bid more for ${item.name} didn’t pay` : `You bid most for ${item.name}`;
    const barred = last ? '' : ' You can bid again a week later.';
    const why = covered
      ? 'it can’t go to you for so little now.'
      : `your wallet no longer held ${inKorl(best.amount)}.${barred}`;
    return tellBidders(call, id, [best.bidder], `🔨 ${how}, but ${why}`);
  }
  const price = inKorl(best.amount);
  const others = new Set(bids.map(({ bidder }) => bidder));
  for (const { bidder } of asked) others.delete(bidder);
  // They have heard of whoever was to pay before, and how much.
  for (const bidder of others) await passOver(call, aboutAuction(id), bidder);
  others.delete(best.bidder);
  await tellBidders(call, id, [best.bidder], `🎉 You won ${item.name}. Pay ${price} within 24 hours.`, until);
  await tellBidders(call, id, [...others], `🔨 ${item.name} went to somebody else for ${price}`);
  const times = { made_at: call.now, until };
  await call.fill('offers', [{ ...won, ...times, status: 'accepted', auction: id }]);
}
