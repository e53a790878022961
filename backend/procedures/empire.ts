import type { LevelInfo, MeRecord } from '../../records/city.ts';
import { levels, plotLimit } from '../city/economy/levels.ts';
import { debtSince, empireOf } from '../city/empire.ts';
import { goalsOf } from '../city/goals.ts';
import { rentsOf, waitingCoins } from '../city/rents.ts';
import { reads } from '../define.ts';

/** Everything that the page tells players about themselves. */
export const empire_me = reads({}, async (call): Promise<MeRecord> => {
  const me = await call.me();
  const empire = await empireOf(call, me);
  const { businesses, comfort } = await rentsOf(call, me, empire);
  const clan = await call.one<{ tag: string; block: number | null }>`
    select tag, block from clans where id = ${me.clan}`;
  const awards = await call.all<MeRecord['awards'][number]>`select id, item, place, round from awards
    where player = ${me.id} and not exists (select from plots where award = awards.id) order by id`;
  const ledger = await call.all<MeRecord['ledger'][number]>`select kind, delta as amount from ledger
    where player = ${me.id} order by id desc limit 8`;
  const garage = await call.all`select id from vehicles where owner = ${me.id}`;
  return {
    handle: me.handle,
    balance: me.balance,
    ...empire,
    max_tiles: plotLimit(empire.level),
    debt_since: (await debtSince(call, me))?.toISOString() ?? null,
    clan: clan ?? null,
    pending: waitingCoins(businesses),
    rent: businesses.reduce((sum, { rent }) => sum + rent, 0),
    earned: me.earned,
    comfort: Math.round(comfort * 10_000),
    awards,
    ledger,
    goals: goalsOf(empire, me, { shops: businesses.length, cars: garage.length }),
  };
});

export const empire_level_info = reads({}, async (call): Promise<LevelInfo> => {
  const { value, level } = await empireOf(call, await call.me());
  return { built: value, level, cur: levels[level - 1]?.[0] ?? null, next: levels[level]?.[0] ?? null };
});
