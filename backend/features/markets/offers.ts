/** Players bid for each other's things, in coins or $KORL. */
import {
  type Currency,
  MAX_BID,
  type Offers,
  PAYMENT_HOURS,
  type PlayerOffer,
  type Price,
} from '../../../records/markets/offers.ts';
import {
  aboutBid,
  bidHoldsUntil,
  bidsSince,
  isBeingPaid,
  reservationKey,
  withdrawBidNotices,
} from '../../city/coins/agreements/bids.ts';
import { playerOf } from '../../city/coins/debts.ts';
import { fairBids, promise, whyNotAgree, withdrawPromise } from '../../city/coins/favours.ts';
import { hasOtherOpenOrder } from '../../city/coins/orders.ts';
import { afterTax } from '../../city/economy/markets/taxes.ts';
import { addNews } from '../../city/hall/news.ts';
import { needSpareCoins, spareCoins } from '../../city/land/first-shop.ts';
import {
  type Bid,
  inWords,
  needAllowedBid,
  needAllowedBuyer,
  needFree,
  needPrice,
  needWallet,
  paymentDeadline,
  sellTo,
  sidesOf,
  wonByLeading,
} from '../../city/markets/bids.ts';
import { ownsAny, thingOf } from '../../city/markets/wares/wares.ts';
import { needContact } from '../../city/players/contacts.ts';
import { inform } from '../../city/players/notices.ts';
import { withdrawNotices } from '../../city/withdraw-notices.ts';
import {
  bool,
  type Call,
  coins,
  int,
  need,
  type Order,
  oneOf,
  type Player,
  proc,
  type Reading,
  Refused,
  reads,
  recordPart,
  sale,
  text,
} from '../../define.ts';

/** Bids that need an answer or a payment, and the results of recent ones. */
export const empire_offers_mine = reads({}, async (call): Promise<Offers> => {
  const me = await call.me();
  type Row = Bid & { from: string; to: string };
  const rows = await call.all<Row>`select offers.*, bidders.handle as from, owners.handle as to
    from offers join players bidders on bidders.id = bidder join players owners on owners.id = offers.owner
    where ${me.id} in (bidder, owner) and (status = 'accepted' or made_at > ${bidsSince(call)})
    order by status = 'accepted' desc, status = 'open' desc, id desc limit 100`;
  const led = new Set((await wonByLeading(call, me)).map(({ id }) => id));
  const asPlayerOffer = (row: Row): PlayerOffer => ({
    id: row.id,
    kind: row.kind,
    pic: row.item.thumb ?? row.item.spr ?? null,
    icon: row.item.icon ?? null,
    what: row.item.name,
    price: row.price,
    currency: row.currency,
    status: row.status,
    until: (row.status === 'open' ? bidHoldsUntil(row.made_at) : row.until)?.toISOString() ?? null,
  });
  return {
    in: rows.filter(({ owner }) => owner === me.id).map((row) => ({ ...asPlayerOffer(row), from: row.from })),
    out: rows
      .filter(({ bidder }) => bidder === me.id)
      .map((row) => ({ ...asPlayerOffer(row), to: row.to, led: led.has(row.id) })),
  };
});

const shape = { p_kind: text, p_id: int, p_currency: oneOf('korl', 'coins') };

/** Refuses bids that the owner couldn't accept. */
async function needAcceptable(call: Reading, me: Player, kind: string, id: number, bid: Price) {
  const thing = await thingOf(call, kind, id);
  await needContact(call, me, thing.owner);
  await needAllowedBid(call, thing, me, bid);
  await needFree(call, thing, kind, id);
  if (bid.currency === 'korl') await needWallet(call, thing.owner, 'seller_no_wallet');
  else await needSpareCoins(call, me, bid.price);
  return thing;
}

/** The range of possible bids. Refuses players who can't bid before they think about an amount. */
export const empire_offer_prices = reads(
  { ...shape, p_least: coins },
  async (call, { p_kind, p_id, p_currency: currency, p_least }) => {
    const me = await call.me();
    const isKorl = currency === 'korl';
    const fair = await fairBids(call, me, await thingOf(call, p_kind, p_id), isKorl);
    const price = Math.max(p_least, fair.least);
    await needAcceptable(call, me, p_kind, p_id, { price, currency });
    const has = isKorl ? MAX_BID : await spareCoins(call, me);
    return { least: price, most: Math.max(price, Math.min(MAX_BID, fair.most, has)) };
  },
);

/** A new bid replaces the player's last one for the same thing. */
export const empire_offer_make = proc(
  { ...shape, p_price: coins },
  async (call, { p_kind: kind, p_id, p_currency: currency, p_price: price }) => {
    const me = await call.me();
    needPrice(price);
    const thing = await needAcceptable(call, me, kind, p_id, { price, currency });
    await call.all`update offers set status = 'cancelled'
      where kind = ${kind} and thing = ${p_id} and bidder = ${me.id} and status = 'open'`;
    const { item, owner } = thing;
    const bid = { kind, thing: p_id, item, owner: owner.id, bidder: me.id, currency, price };
    await call.insert('offers', [{ ...bid, made_at: call.now, status: 'open' }]);
    await withdrawNotices(call, aboutBid(bid));
    const text = `📨 ${me.handle} bids ${inWords(bid)} for your ${item.name}`;
    await notifyOfBid(call, bid, owner.id, text, bidHoldsUntil(call.now));
    return true;
  },
);

/** Notifies the bidder or the owner of the other one's decision. */
function notifyOfBid(
  call: Call,
  bid: Pick<Bid, 'kind' | 'thing' | 'bidder' | 'owner'>,
  player: string,
  text: string,
  until?: Date,
) {
  return inform(call, [player], {
    about: aboutBid(bid),
    text,
    screen: 'offers',
    ...(until && { sender: bid.bidder, until }),
  });
}

async function bidOf(call: Reading, id: number | null) {
  const bid = await call.one<Bid>`select * from offers
    where id = ${id} and (status <> 'open' or made_at > ${bidsSince(call)})`;
  need(bid, 'no_offer');
  return bid;
}

export const empire_offer_answer = proc(
  { p_id: int, p_accept: bool },
  async (call, { p_id, p_accept }): Promise<{ done: boolean }> => {
    const me = await call.me();
    const bid = await bidOf(call, p_id);
    need(bid.owner === me.id && bid.status === 'open', 'no_offer');
    const answer = p_accept ? await accept(call, me, bid) : { done: false };
    if (!p_accept) await call.all`update offers set status = 'declined' where id = ${p_id}`;
    await withdrawNotices(call, aboutBid(bid));
    const verb = p_accept ? 'accepted' : 'declined';
    const more = p_accept && !answer.done ? ` Pay within ${PAYMENT_HOURS} hours.` : '';
    const text = `📨 ${me.handle} ${verb} your bid of ${inWords(bid)} for ${bid.item.name}.${more}`;
    await notifyOfBid(call, bid, bid.bidder, text);
    return answer;
  },
);

async function accept(call: Call, me: Player, bid: Bid) {
  const thing = await thingOf(call, bid.kind, bid.thing);
  need(thing.owner.id === me.id, 'no_offer');
  await needFree(call, thing, bid.kind, bid.thing);
  const bidder = await playerOf(call, bid.bidder);
  need(!((await thing.whyNot(bidder)) ?? (await thing.whyNoRoom?.(bidder))), 'bidder_not_fit');
  const [forBidder, forMe] = await sidesOf(call, thing, bidder, bid);
  if (bid.currency === 'korl') {
    await needWallet(call, me);
    const until = paymentDeadline(call);
    const bought = { thing: reservationKey(bid.kind, bid.thing), buyer: bidder, until };
    await promise(call, bought, forMe, forBidder);
    await call.all`update offers set status = 'accepted', until = ${until} where id = ${bid.id}`;
    return { done: false };
  }
  // The bidder may also be paying the asking price in $KORL, which takes a while.
  need(
    !(await hasOtherOpenOrder(call, bidder, { thing: reservationKey(bid.kind, bid.thing) })),
    'listing_busy',
  );
  const unfair = await whyNotAgree(call, forMe, forBidder);
  if (unfair) throw new Refused(unfair);
  need((await spareCoins(call, bidder)) >= bid.price, 'buyer_no_coins');
  await sellTo(call, bidder, thing, bid);
  await call.pay(bidder.id, -bid.price, 'bid');
  await call.pay(me.id, afterTax(bid.price, 'sale'), 'bid accepted');
  return { done: true };
}

export const empire_offer_cancel = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const bid = await bidOf(call, p_id);
  need(bid.bidder === me.id && ['open', 'accepted'].includes(bid.status), 'no_offer');
  need(bid.status === 'open' || !(await isBeingPaid(call, bid.kind, bid.thing)), 'listing_busy');
  await call.all`update offers set status = 'cancelled' where id = ${p_id}`;
  if (bid.status === 'accepted') await withdrawPromise(call, reservationKey(bid.kind, bid.thing));
  await endUnpaidBid(call, bid);
  return true;
});

/** Ends a bid that won't be paid, and notifies the owner. In an auction, the next bidder gets a chance first. */
export async function endUnpaidBid(call: Call, bid: Bid) {
  await withdrawBidNotices(call, bid);
  const text = `📨 Nobody paid for ${bid.item.name}. It stays yours.`;
  if (bid.status === 'accepted' && !bid.auction) await notifyOfBid(call, bid, bid.owner, text);
}

/** Payments for accepted bids in $KORL, and for won auctions. They go to the owner's wallet. */
export const offer = sale({
  async offer(call, buyer, { listing }) {
    const bid = await bidOf(call, listing);
    need(bid.bidder === buyer.id && bid.status === 'accepted', 'listing_gone');
    need(bid.until && bid.until > call.now, 'listing_gone');
    const thing = await thingOf(call, bid.kind, bid.thing);
    need(thing.owner.id === bid.owner, 'listing_gone');
    await needAllowedBuyer(thing, buyer);
    const sides = await sidesOf(call, thing, buyer, bid);
    return { price: { korl: bid.price }, seller: bid.owner, sides };
  },
  async scarce(call, { listing }: Order) {
    const { kind, thing } = await bidOf(call, listing);
    return { thing: reservationKey(kind, thing), left: 1 };
  },
  // The sale counts even if the deadline has passed in the meantime.
  async handOver(call, buyer, { listing }) {
    const bid = await bidOf(call, listing);
    const thing = await thingOf(call, bid.kind, bid.thing);
    need(thing.owner.id === bid.owner, 'listing_gone');
    await sellTo(call, buyer, thing, bid);
    if (bid.auction) await addNews(call, 'auction', { player: buyer.handle, thing: bid.item.name });
    await notifyOfBid(call, bid, bid.owner, `💰 ${buyer.handle} paid ${inWords(bid)} for ${bid.item.name}`);
  },
});

/** The latest bid that the player can answer, and their most urgent payment. */
export const ownBids = recordPart(async (call, me) => {
  type Waiting = { from: string; what: string; price: number; currency: Currency };
  const bid = await call.one<Waiting>`select handle as from, item->>'name' as what, price, currency
    from offers join players on players.id = bidder
    where offers.owner = ${me.id} and status = 'open' and made_at > ${bidsSince(call)} and not exists (
      select from offers promised where (promised.kind, promised.thing, promised.status) = (offers.kind, offers.thing, 'accepted')
    ) order by offers.id desc limit 1`;
  type UnpaidBid = { what: string; price: number; until: string; won: boolean };
  const due = await call.all<UnpaidBid>`select item->>'name' as what, price, until, auction is not null as won
    from offers where bidder = ${me.id} and status = 'accepted' order by until`;
  const to_pay = due.find(({ until }) => new Date(until) > call.now);
  const busy = await call.one`select true from auctions where closed_at is null
    union all select true from offers where ${me.id} in (bidder, owner)
    union all select true from token_offers join wallets on address = bidder where player = ${me.id} limit 1`;
  const bidding = Boolean(busy) || (await ownsAny(call, me));
  return { bid: bid ?? null, to_pay: to_pay ?? null, bidding };
});
