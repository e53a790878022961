/** Friends and clanmates who live side by side at Korl Lakes both earn more rent. */

import { dayOf } from '../../../records/day.ts';
import { DAY } from '../../../records/time.ts';
import { type LakesLot, LOTS, LS } from '../../../records/worlds/lakes/layout.ts';
import { nextDoorRules } from '../../../records/worlds/lakes/life.ts';
import { type Player, type Reading, rentBonus } from '../../define.ts';
import { countingHelp } from '../hall/persons.ts';

function isBeside(one: LakesLot, other: LakesLot) {
  const distance = Math.max(Math.abs(one.u0 - other.u0), Math.abs(one.v0 - other.v0)) - LS;
  return distance <= nextDoorRules.reach;
}

/** Players who follow each other or are in the same clan. */
export function friendsAmong(call: Reading, { id, clan }: Player, others: string[] | null = null) {
  return call.all<{ id: string; handle: string }>`select id, handle from players
    where id <> ${id} and account is not null and (${others}::text[] is null or id = any(${others}))
      and (clan = ${clan} or (
        exists (select from follows where player = ${id} and followed = players.id and accepted_at <= ${call.now})
        and exists (select from follows where followed = ${id} and player = players.id and accepted_at <= ${call.now})
      )) order by handle_key`;
}

/** Only friends who have played recently. Undefined without a lot. */
export async function friendsNextDoor(call: Reading, player: Player) {
  const owned = await call.all<{ id: number; owner: string }>`select id, owner from lake_lots`;
  const lotsOf = (isTheirs: (owner: string) => boolean) =>
    owned.flatMap(({ id, owner }) => (isTheirs(owner) ? LOTS.filter((lot) => lot.id === id) : []));
  const own = lotsOf((owner) => owner === player.id);
  if (!own.length) return;
  const isNear = (owner: string) =>
    lotsOf((other) => other === owner).some((lot) => own.some((ownLot) => isBeside(lot, ownLot)));
  const near = [...new Set(owned.map(({ owner }) => owner))].filter(
    (owner) => owner !== player.id && isNear(owner),
  );
  if (!near.length) return [];
  const friends = await friendsAmong(call, player, near);
  if (!friends.length) return [];
  const ids = friends.map(({ id }) => id);
  const since = dayOf(new Date(call.now.getTime() - nextDoorRules.playedWithinDays * DAY));
  const active = await call.all<{ player: string }>`select distinct player from doings
    where player = any(${ids}) and day >= ${since}::date`;
  const helping = await countingHelp(
    call,
    active.map((active) => ({ helper: active.player, player: player.id })),
  );
  return friends.filter(({ id }) => helping.some(({ helper }) => helper === id)).map(({ handle }) => handle);
}

export function rentWith(friends: number) {
  return Math.min(nextDoorRules.most, nextDoorRules.rent * friends);
}

/** Counts as bought, as the land was paid for in $KORL. */
export const friendlyRent = rentBonus({
  share: async (call, owner) => rentWith((await friendsNextDoor(call, owner))?.length ?? 0),
  isBought: true,
});
