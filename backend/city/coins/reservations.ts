import { HOUR, MINUTE } from '../../../records/time.ts';
import { type Call, need, type Player, type Reading, Refused, type Scarce } from '../../define.ts';

export const PRICE_VALIDITY = HOUR;
const HOLD_MINUTES = 10;
/** Payments of the last minute may not be processed yet. */
const PROCESSING_MINUTES = 1;
/** Unpaid reservations can block a thing for `MAX_BLOCKED_MINUTES` of `BLOCKING_WINDOW_MINUTES`. */
const MAX_BLOCKED_MINUTES = 30;
const BLOCKING_WINDOW_MINUTES = 60;

function after(time: Date, minutes: number) {
  return new Date(time.getTime() + minutes * MINUTE);
}

/** The last moment to pay a price shown now, including the time to process the payment. */
export function payableUntil({ now }: Reading) {
  return after(now, PRICE_VALIDITY / MINUTE + PROCESSING_MINUTES);
}

/** Prices shown since then can still be paid. */
export function payableSince({ now }: Reading) {
  return after(now, -PRICE_VALIDITY / MINUTE - PROCESSING_MINUTES);
}

interface Reservation {
  player: string;
  until: Date;
  /** The blocked time, including the player's own reservations right before it. */
  minutes: number;
}

/** Finds reservations that ended after `since`. Accounts without a wallet can't block players who have one. */
function reservationsSince(call: Reading, { id }: Player, thing: string, since: Date) {
  return call.all<Reservation>`select player, until, minutes from payment_holds
    where thing = ${thing} and until > ${since}
      and (player = ${id} or exists (select from wallets where wallets.player = payment_holds.player)
        or not exists (select from wallets where wallets.player = ${id}))`;
}

/** Whether others are paying for all that are left. */
export async function isTaken(call: Reading, player: Player, { thing, left }: Scarce) {
  const reservations = await reservationsSince(call, player, thing, after(call.now, -PROCESSING_MINUTES));
  return reservations.filter((reservation) => reservation.player !== player.id).length >= left;
}

/** Reserves one of the last pieces during a payment. After too many unpaid reservations, players pay without one. */
export async function reserveItem(call: Call, player: Player, scarce: Scarce) {
  need(!(await isTaken(call, player, scarce)), 'listing_busy');
  const { thing, left } = scarce;
  const reservations = await reservationsSince(
    call,
    player,
    thing,
    after(call.now, -BLOCKING_WINDOW_MINUTES),
  );
  if (reservations.reduce((sum, { minutes }) => sum + minutes, 0) >= MAX_BLOCKED_MINUTES * left) return;
  const own = reservations.find((reservation) => reservation.player === player.id);
  const until = after(call.now, HOLD_MINUTES);
  const more = (until.getTime() - Math.max(call.now.getTime(), Number(own?.until ?? 0))) / MINUTE;
  await call.all`insert into payment_holds values (${thing}, ${player.id}, ${until}, ${(own?.minutes ?? 0) + more})
    on conflict (thing, player) do update set until = excluded.until, minutes = excluded.minutes`;
}

/** Ends the reservation of a player who has cancelled. */
export function cancelReservation(call: Call, { id }: Player, thing: string) {
  return call.all`update payment_holds set until = ${after(call.now, -PROCESSING_MINUTES)},
      minutes = minutes - extract(epoch from until - ${call.now}::timestamptz)::float8 / 60
    where thing = ${thing} and player = ${id} and until > ${call.now}`;
}

/** Picks one of several equal things. Prefers the one that was reserved for the player before. */
export async function pickAvailable(call: Reading, player: Player, things: string[]) {
  const own = await call.one<{ thing: string }>`select thing from payment_holds
    where player = ${player.id} and thing = any(${things}) order by until desc limit 1`;
  for (const thing of own ? [own.thing, ...things] : things)
    if (!(await isTaken(call, player, { thing, left: 1 }))) return thing;
  throw new Refused('listing_busy');
}

/** Ends the reservation of a player who has paid. Refuses late payments if others have reserved the rest. */
export async function endReservation(call: Call, player: Player, scarce: Scarce, paidAt: Date) {
  const own = await call.one<{ until: Date }>`delete from payment_holds
    where thing = ${scarce.thing} and player = ${player.id} returning until`;
  const isInTime = own && paidAt <= own.until;
  need(isInTime || !(await isTaken(call, player, scarce)), 'listing_gone');
}

/** Sellers can't withdraw a thing while a player with a wallet is paying for it. */
export async function isReserved(call: Reading, thing: string) {
  const reservation = await call.one`select thing from payment_holds join wallets using (player)
    where thing = ${thing} and until > ${after(call.now, -PROCESSING_MINUTES)}`;
  return Boolean(reservation);
}
