/** The end of auctions: who gets the thing, and who is notified. */
import { PAYMENT_HOURS } from '../../../records/markets/offers.ts';
import { aboutAuction, isBeingPaid, reservationKey } from '../../city/coins/agreements/bids.ts';
import { playerOf } from '../../city/coins/debts.ts';
import { fairBids, promise } from '../../city/coins/favours.ts';
import { inKorl } from '../../city/economy/amounts.ts';
import { type Bid as AuctionBid, result, type Winner } from '../../city/economy/markets/auctions.ts';
import { type Bid, paymentDeadline, sidesOf } from '../../city/markets/bids.ts';
import { thingOf } from '../../city/markets/wares/wares.ts';
import { inform } from '../../city/players/notices.ts';
import { withdrawNotices } from '../../city/withdraw-notices.ts';
import { tryInSavepoint } from '../../database/batches.ts';
import { type Call, every, unlessRefused } from '../../define.ts';
import { type Auction, close, isCovered, notifyBidders } from './auctions.ts';
import { endUnpaidBid } from './offers.ts';

/** Ends auctions whose time is over, and accepted bids that weren't paid in time. */
export const auctioneer = every(5, async (call) => {
  const late = await call.all<Bid>`select * from offers where status = 'accepted' and until <= ${call.now}`;
  for (const bid of late)
    if (!(await isBeingPaid(call, bid.kind, bid.thing)))
      await tryInSavepoint(call, `end the bid ${bid.id}`, async () => {
        const status = (await canBeSold(call, bid)) ? 'not paid' : 'gone';
        await call.all`update offers set status = ${status} where id = ${bid.id}`;
        await endUnpaidBid(call, bid);
      });
  const over =
    await call.all<Auction>`select * from auctions where closed_at is null and ends_at <= ${call.now}
    and not exists (select from offers where auction = auctions.id and status = 'accepted')`;
  for (const auction of over)
    await tryInSavepoint(call, `end auction ${auction.id}`, () => settle(call, auction));
});

/** Whether the buyer could receive the thing. A building may have burned down, for example, or be for sale itself. */
async function canBeSold(call: Call, { kind, thing: id, owner, bidder }: Bid) {
  const thing = await unlessRefused(thingOf(call, kind, id));
  return thing?.owner.id === owner && !(await thing.whyNot(await playerOf(call, bidder)));
}

/** A bidder in line for the thing: `not paid` if their wallet lacks the $KORL, `gone` if the price is a gift by now. */
interface PlacedBid extends AuctionBid {
  status: 'accepted' | 'not paid' | 'gone';
}

/** Promises the thing to the highest bidder who can have it. If they don't pay, it's the next one's turn. */
async function settle(call: Call, auction: Auction) {
  const { id, kind, thing, item, seller, start } = auction;
  const bids =
    await call.all<AuctionBid>`select bidder, price as amount from auction_bids where auction = ${id}`;
  const before = await call.all<{ bidder: string }>`select bidder from offers where auction = ${id}`;
  const earlier = new Set(before.map(({ bidder }) => bidder));
  const others = new Set(bids.map(({ bidder }) => bidder).filter((bidder) => !earlier.has(bidder)));
  const results: PlacedBid[] = [];
  while (results.at(-1)?.status !== 'accepted') {
    const best = result(start, bids, earlier);
    if (!best) {
      await close(call, id);
      break;
    }
    const outcome = await offerTo(call, auction, best);
    const { bidder, amount: price, status } = outcome;
    const until = status === 'accepted' ? paymentDeadline(call) : null;
    const bid = { kind, thing, item, owner: seller, bidder, currency: 'korl', price, auction: id };
    await call.insert('offers', [{ ...bid, made_at: call.now, status, until }]);
    results.push(outcome);
    earlier.add(bidder);
  }
  await notifyOfEnd(call, auction, others, results, !before.length);
}

/** Promises the thing to a bidder within their limits. Without rivals, they pay the lowest price that isn't a gift. */
async function offerTo(
  call: Call,
  { kind, thing: id }: Auction,
  { bidder, amount: lowest, most }: Winner,
): Promise<PlacedBid> {
  const buyer = await playerOf(call, bidder);
  const thing = await unlessRefused(thingOf(call, kind, id));
  if (!thing) return { bidder, amount: lowest, status: 'gone' };
  const reservation = reservationKey(kind, id);
  // The last winner can still pay for a while after giving up. That promise doesn't count here.
  const fair = await fairBids(call, buyer, thing, true, reservation);
  const amount = Math.min(most, Math.max(lowest, fair.least));
  if (!(await isCovered(call, { bidder, amount }))) return { bidder, amount, status: 'not paid' };
  const promised = call.savepoint(async () => {
    const sides = await sidesOf(call, thing, buyer, { price: amount, currency: 'korl' });
    await promise(call, { thing: reservation, buyer, until: paymentDeadline(call) }, ...sides);
    return true;
  });
  return { bidder, amount, status: (await unlessRefused(promised)) ? 'accepted' : 'gone' };
}

async function notifyOfEnd(
  call: Call,
  { id, item, seller }: Auction,
  others: Set<string>,
  results: PlacedBid[],
  isFirst: boolean,
) {
  if (isFirst) await withdrawNotices(call, aboutAuction(id));
  for (const [index, { bidder, amount, status }] of results.entries()) {
    others.delete(bidder);
    if (status === 'accepted') continue;
    const hasLed = isFirst && !index;
    const event = hasLed ? `You bid most for ${item.name}` : `Whoever bid more for ${item.name} didn’t pay`;
    const barred = hasLed ? ' You can bid again a week later.' : '';
    const reason =
      status === 'gone'
        ? 'it can’t go to you for so little now.'
        : `your wallet no longer held ${inKorl(amount)}.${barred}`;
    await notifyBidders(call, id, [bidder], `🔨 ${event}, but ${reason}`);
  }
  const last = results.at(-1);
  if (last?.status !== 'accepted') {
    const verb = isFirst && !last ? 'bid' : 'paid';
    return notifyBidders(call, id, [seller], `🔨 Nobody ${verb} for ${item.name}. It stays yours.`);
  }
  // Withdraws the notices about an earlier winner and their price.
  for (const bidder of [last.bidder, ...others]) await withdrawNotices(call, aboutAuction(id), bidder);
  const price = inKorl(last.amount);
  const until = paymentDeadline(call);
  await notifyBidders(
    call,
    id,
    [last.bidder],
    `🎉 You won ${item.name}. Pay ${price} within ${PAYMENT_HOURS} hours.`,
    until,
  );
  await notifyBidders(call, id, [...others], `🔨 ${item.name} went to somebody else for ${price}`);
  const text = `🔨 Somebody won ${item.name} for ${price}. They have ${PAYMENT_HOURS} hours to pay.`;
  await inform(call, [seller], { about: aboutAuction(id), text, screen: 'offers', until });
}
