import { HOUR } from '../../../records/time.ts';
import type { BoostCode } from '../../../records/worlds/village/boosts.ts';
import type { Call, Player, Reading } from '../../define.ts';
import { boosts } from '../economy/markets/boosts.ts';

interface BoughtBoost {
  code: BoostCode;
  bought_at: Date;
  starts_at: Date;
  ends_at: Date | null;
}

export function boostsOf(call: Reading, { id }: Pick<Player, 'id'>) {
  return call.all<BoughtBoost>`select code, bought_at, starts_at, ends_at from boosts where player = ${id} order by id`;
}

/** When the last boost of each kind ends. */
export async function runningBoosts(call: Reading, player: Pick<Player, 'id'>) {
  const running = new Map<BoostCode, Date>();
  for (const { code, ends_at } of await boostsOf(call, player))
    if (ends_at && ends_at > call.now) running.set(code, ends_at);
  return running;
}

export async function isBoosted(call: Reading, player: Pick<Player, 'id'>, code: BoostCode) {
  return (await runningBoosts(call, player)).has(code);
}

/** Starts after the last boost of its kind. Returns whether that is now. */
export async function addBoost(call: Call, player: Player, code: BoostCode) {
  const starts_at = (await runningBoosts(call, player)).get(code) ?? call.now;
  const { hours } = boosts[code];
  const ends_at = hours ? new Date(starts_at.getTime() + hours * HOUR) : null;
  await call.insert('boosts', [{ player: player.id, code, bought_at: call.now, starts_at, ends_at }]);
  return starts_at === call.now;
}

/** Uses up a boost that works only once. Returns false if there is none. */
export async function useBoost(call: Call, { id }: Player, code: BoostCode) {
  const used = await call.one`update boosts set ends_at = ${call.now} where id = (
      select min(id) from boosts where player = ${id} and code = ${code} and ends_at is null) returning id`;
  return Boolean(used);
}
