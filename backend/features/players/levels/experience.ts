import { dayOf } from '../../../../records/day.ts';
import { XP } from '../../../../records/players/experience.ts';
import type { Call } from '../../../define.ts';

/** Gives experience points, once for each occasion of a source. Returns whether this was the first time. */
export async function giveXp(
  call: Call,
  player: { id: string },
  { source, occasion, xp }: { source: string; occasion: string; xp: number },
) {
  const isNew = await call.one`insert into experience (player, source, occasion, xp)
    values (${player.id}, ${source}, ${occasion}, ${xp}) on conflict do nothing returning xp`;
  if (isNew) await call.one`update players set xp = xp + ${xp} where id = ${player.id}`;
  return Boolean(isNew);
}

export function checkIn(call: Call, player: { id: string }) {
  return giveXp(call, player, { source: 'check-in', occasion: dayOf(call.now), xp: XP.checkIn });
}

/** Each game brings experience points once a day. */
export function xpForGame(call: Call, player: { id: string }, game: string) {
  return giveXp(call, player, { source: 'game', occasion: `${dayOf(call.now)} ${game}`, xp: XP.game });
}
