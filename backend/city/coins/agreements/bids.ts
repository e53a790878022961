/** What players bid for things of others, and what becomes of it when a thing goes another way. */
import type { Call, Reading } from '../../../define.ts';
import { passOver } from '../../pass-over.ts';
import { takeBackPromise } from '../favours.ts';
import { isHeld } from '../holds.ts';

/** What is held while somebody pays for a thing. */
export function heldAs(kind: string, thing: number) {
  return `${kind} ${thing}`;
}

/** Whether somebody is paying for it, so that nobody may take it away. */
export function isBeingPaid(call: Reading, kind: string, thing: number) {
  return isHeld(call, heldAs(kind, thing));
}

/** What notices of a player's bid belong to. */
export function aboutBid({ kind, thing, bidder }: { kind: string; thing: number; bidder: string }) {
  return `bid for ${kind} ${thing} by ${bidder}`;
}

/** Ends all offers and auctions of something that is gone, or belongs to somebody else now. */
export async function endBids(call: Call, kind: string, thing: number) {
  const ended = await call.all<{ bidder: string }>`update offers set status = 'gone'
    where kind = ${kind} and thing = ${thing} and status in ('open', 'accepted') returning bidder`;
  for (const { bidder } of ended) await passOver(call, aboutBid({ kind, thing, bidder }));
  await call.all`update auctions set closed_at = ${call.now}
    where kind = ${kind} and thing = ${thing} and closed_at is null`;
  await takeBackPromise(call, heldAs(kind, thing));
}

/** What is promised to somebody, auctioned or in a shop, of one kind: all of it, or what one player has. */
export async function boundThings(call: Reading, kind: string, owner: string | null = null) {
  const bound = await call.all<{ thing: number }>`select thing from auctions
      where kind = ${kind} and seller = coalesce(${owner}, seller) and closed_at is null
    union select thing from offers
      where kind = ${kind} and owner = coalesce(${owner}, owner) and status = 'accepted'
    union select thing from things_in_shops() shop where kind = ${kind} and owner = coalesce(${owner}, owner)`;
  return new Set(bound.map(({ thing }) => thing));
}
