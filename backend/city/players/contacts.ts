/** Blocked players. Everything aimed at one player, such as messages, gifts and bids, has to check here. */
import { CITY_ACCOUNT } from '../../../records/city.ts';
import { type Call, need, type Player, type Reading } from '../../define.ts';
import { aboutBid } from '../coins/agreements/bids.ts';
import { aboutPart } from '../coins/agreements/parts.ts';
import { aboutLoan } from '../coins/debts.ts';
import { withdrawNotices } from '../withdraw-notices.ts';

export interface Contact extends Player {
  /** An AI player. */
  isNeighbour: boolean;
}

/** Finds players with an account and AI players, but neither guests nor the city itself. */
export async function playerNamed(call: Reading, name: string) {
  const person = await call.one<Contact>`select *, is_neighbour as "isNeighbour" from players
    where handle_key = ${name.toLowerCase()} and (account is not null or is_neighbour) and handle <> ${CITY_ACCOUNT}`;
  need(person, 'no_player');
  return person;
}

/** Whether `player` has blocked `other`. */
export async function hasBlocked(call: Reading, player: { id: string }, other: { id: string }) {
  return Boolean(await call.one`select at from blocks where player = ${player.id} and blocked = ${other.id}`);
}

/** Refuses if either player has blocked the other. */
export async function contactNamed(call: Reading, me: Player, name: string) {
  const other = await playerNamed(call, name);
  need(other.id !== me.id, 'no_player');
  await needContact(call, me, other);
  return other;
}

export async function needContact(call: Reading, me: Player, other: { id: string }) {
  need(!(await hasBlocked(call, other, me)), 'blocked');
  need(!(await hasBlocked(call, me, other)), 'you_blocked');
}

/**
 * Also ends follows, building permissions, open challenges, invitations, bids and offers between the two players, and
 * withdraws undelivered messages.
 */
export async function block(call: Call, me: Player, other: Player) {
  await call.all`insert into blocks values (${me.id}, ${other.id}, ${call.now}) on conflict do nothing`;
  await call.all`delete from follows
    where (player, followed) in ((${me.id}, ${other.id}), (${other.id}, ${me.id}))`;
  await call.all`delete from build_partners
    where (player, partner) in ((${me.id}, ${other.id}), (${other.id}, ${me.id}))`;
  await call.all`update duels set status = 'declined'
    where status = 'pending' and (challenger, challenged) in ((${me.id}, ${other.id}), (${other.id}, ${me.id}))`;
  const parts = await call.all<{ id: number }>`delete from partners using plots
    where plots.building = partners.building and since is null
      and (player, owner) in ((${me.id}, ${other.id}), (${other.id}, ${me.id})) returning partners.id`;
  for (const { id } of parts) await withdrawNotices(call, aboutPart(id));
  const bids = await call.all<Parameters<typeof aboutBid>[0]>`update offers set status = 'cancelled'
    where status = 'open' and (owner, bidder) in ((${me.id}, ${other.id}), (${other.id}, ${me.id}))
    returning kind, thing, bidder`;
  for (const bid of bids) await withdrawNotices(call, aboutBid(bid));
  await takeBackOffers(call, me, other);
  await call.all`delete from messages where sender = ${other.id} and receiver = ${me.id} and at > ${call.now}`;
  await call.all`update messages set seen = true where sender = ${other.id} and receiver = ${me.id} and not seen`;
}

/** Withdraws offers that the other player could still accept. */
async function takeBackOffers(call: Call, me: Player, other: Player) {
  const loans = await call.all<{ id: number }>`update loans set status = 'cancelled', closed_at = ${call.now}
    where status = 'offered' and lender = ${me.id} and borrower = ${other.id} returning id`;
  for (const { id } of loans) await withdrawNotices(call, aboutLoan(id));
  const trades = await call.all<{ id: number }>`update player_trades set status = 'cancelled'
    where status = 'open' and sender = ${me.id} and receiver = ${other.id} returning id`;
  for (const { id } of trades) await withdrawNotices(call, `trade ${id}`);
}

export function unblock(call: Call, me: Player, other: Player) {
  return call.all`delete from blocks where player = ${me.id} and blocked = ${other.id}`;
}
