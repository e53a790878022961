import { HOUR, MINUTE } from '../../../records/time.ts';
import { type Call, need, type Player, type Reading, Refused, type Scarce } from '../../define.ts';

export const PRICE_HOLDS = HOUR;
const MINUTES = 10;
/** What was paid in the last minute may not have been counted yet. */
const GRACE = 1;
/** After a turn without a payment, nobody keeps the others from a thing for so many minutes. */
const PAUSE = 60;

function after(time: Date, minutes: number) {
  return new Date(time.getTime() + minutes * MINUTE);
}

/** Until when a price that somebody is told now may be paid, and the payment be counted. */
export function payableUntil({ now }: Reading) {
  return after(now, PRICE_HOLDS / MINUTE + GRACE);
}

/** Since when such a price was told that may be paid now. */
export function payableSince({ now }: Reading) {
  return after(now, -PRICE_HOLDS / MINUTE - GRACE);
}

/**
 * Whether others are paying for all that are left, also when their turn has just ended. Accounts without a wallet keep
 * nothing from those that have one.
 */
export async function isTaken(call: Reading, player: Player, { thing, left }: Scarce) {
  const held = await call.one<{ count: number }>`select count(*) from payment_holds
    where thing = ${thing} and player <> ${player.id} and until > ${after(call.now, -GRACE)}
      and (exists (select from wallets where wallets.player = payment_holds.player)
        or not exists (select from wallets where player = ${player.id}))`;
  return (held?.count ?? 0) >= left;
}

/** Whether as many turns as things are left have lately ended without a payment. */
async function isPaused(call: Reading, { thing, left }: Scarce) {
  const ended = await call.one<{ count: number }>`select count(*) from payment_holds
    where thing = ${thing} and until <= ${call.now} and until > ${after(call.now, -PAUSE)}`;
  return (ended?.count ?? 0) >= left;
}

/**
 * Holds one of the last ones for whoever is about to pay. Who hasn't paid by then waits as long again, and then others
 * may pay without a turn of their own, so that nobody keeps a thing from the others.
 */
export async function hold(call: Call, player: Player, scarce: Scarce) {
  const { thing, left } = scarce;
  need(!(await isTaken(call, player, scarce)), 'listing_busy');
  const own = await call.one<{ until: Date }>`select until from payment_holds
    where thing = ${thing} and player = ${player.id}`;
  if (own && own.until > call.now) return;
  const isOver = !own || after(own.until, MINUTES) <= call.now;
  need(isOver || !(await isTaken(call, player, { thing, left: left - 1 })), 'listing_busy');
  if (await isPaused(call, scarce)) return;
  await call.all`insert into payment_holds values (${thing}, ${player.id}, ${after(call.now, MINUTES)})
    on conflict (thing, player) do update set until = excluded.until`;
}

/** Which of several alike a player can pay for now: the one that was held for them before, or else the first. */
export async function openTo(call: Reading, player: Player, things: string[]) {
  const own = await call.one<{ thing: string }>`select thing from payment_holds
    where player = ${player.id} and thing = any(${things}) order by until desc limit 1`;
  for (const thing of own ? [own.thing, ...things] : things)
    if (!(await isTaken(call, player, { thing, left: 1 }))) return thing;
  throw new Refused('listing_busy');
}

/** Ends the turn of somebody who has paid. Whoever paid too late may have lost it to the next one. */
export async function release(call: Call, player: Player, scarce: Scarce, paidAt: Date) {
  const own = await call.one<{ until: Date }>`delete from payment_holds
    where thing = ${scarce.thing} and player = ${player.id} returning until`;
  const isInTime = own && paidAt <= own.until;
  need(isInTime || !(await isTaken(call, player, scarce)), 'listing_gone');
}

/** Whether somebody with a wallet is paying for a thing, so that its seller can't take it away. */
export async function isHeld(call: Reading, thing: string) {
  const held = await call.one`select thing from payment_holds join wallets using (player)
    where thing = ${thing} and until > ${after(call.now, -GRACE)}`;
  return Boolean(held);
}
