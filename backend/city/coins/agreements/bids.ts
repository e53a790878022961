import { WEEK } from '../../../../records/time.ts';
import type { Call, EndedBid, Reading } from '../../../define.ts';
import { withdrawNotices } from '../../withdraw-notices.ts';
import { withdrawPromise } from '../favours.ts';
import { isReserved } from '../reservations.ts';

/** The key for reserving a thing during a payment, see `reservations.ts`. */
export function reservationKey(kind: string, thing: number) {
  return `${kind} ${thing}`;
}

/** Things can't be withdrawn while a player is paying for them. */
export function isBeingPaid(call: Reading, kind: string, thing: number) {
  return isReserved(call, reservationKey(kind, thing));
}

/** Bids expire after a week. */
export function bidsSince({ now }: Reading) {
  return new Date(now.getTime() - WEEK);
}

export function bidHoldsUntil(madeAt: Date) {
  return new Date(madeAt.getTime() + WEEK);
}

/** The subject of notices about a bid. */
export function aboutBid({ kind, thing, bidder }: { kind: string; thing: number; bidder: string }) {
  return `bid for ${kind} ${thing} by ${bidder}`;
}

/** The subject of notices about an auction, which differ for each player. */
export function aboutAuction(id: number) {
  return `auction ${id}`;
}

/** Call this when a bid is answered, paid or over. */
export async function withdrawBidNotices(
  call: Call,
  bid: { kind: string; thing: number; bidder: string; owner: string; auction: number | null },
) {
  await withdrawNotices(call, aboutBid(bid));
  if (!bid.auction) return;
  for (const player of [bid.bidder, bid.owner])
    await withdrawNotices(call, aboutAuction(bid.auction), player);
}

/** Call this when a thing is gone or has a new owner. */
export async function endBids(call: Call, kind: string, thing: number) {
  const offers = await call.all<EndedBid>`with ended as (
      update offers set status = 'gone'
      where kind = ${kind} and thing = ${thing} and status in ('open', 'accepted') returning *
    )
    select bidder, owner, item, auction from ended where until is not null or made_at > ${bidsSince(call)}`;
  // If the auction had a winner, the others have already lost.
  const atAuction = await call.all<EndedBid>`with ended as (
      update auctions set closed_at = ${call.now}
      where kind = ${kind} and thing = ${thing} and closed_at is null returning id, seller, item
    )
    select distinct on (bidder) bidder, seller as owner, item, ended.id as auction
    from ended join auction_bids on auction = ended.id
    where not exists (select from offers where offers.auction = ended.id)`;
  await withdrawPromise(call, reservationKey(kind, thing));
  const ended = [...offers, ...atAuction];
  for (const bid of ended) await withdrawBidNotices(call, { kind, thing, ...bid });
  if (ended.length)
    for (const listener of Object.values(call.rules.bidsEnded)) await listener(call, { kind, thing }, ended);
}

/** Things that are promised to a buyer, auctioned or in a shop. */
export async function unavailableThings(call: Reading, kind: string, owner: string | null = null) {
  const unavailable = await call.all<{ thing: number }>`select thing from auctions
      where kind = ${kind} and seller = coalesce(${owner}, seller) and closed_at is null
    union select thing from offers
      where kind = ${kind} and owner = coalesce(${owner}, owner) and status = 'accepted'
    union select thing from things_in_shops() shop where kind = ${kind} and owner = coalesce(${owner}, owner)`;
  return new Set(unavailable.map(({ thing }) => thing));
}
