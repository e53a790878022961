import type { Goal } from '../../../records/guide/goals.ts';
import { type Empire, type Player, recordPart } from '../../define.ts';

/** Completed steps on the way to the top title. */
function goalsOf(
  { level, value, tiles, perks }: Empire,
  { earned, clan, worn }: Player,
  { isOpen, cars, title }: { isOpen: boolean; cars: number; title: boolean },
): Goal[] {
  const reached: Record<Goal, boolean> = {
    'first plot': tiles >= 1,
    // Players who have earned rent had a shop.
    'first shop': isOpen || earned > 0,
    'level 2': level >= 2,
    'earned 5,000': earned >= 5_000,
    look: worn.look !== undefined,
    'level 3': level >= 3,
    '6 plots': tiles >= 6,
    clan: clan !== null,
    'worth 75,000': value >= 75_000,
    car: cars >= 1,
    wallet: Boolean(perks.wallet),
    'level 6': level >= 6,
    'worth 300,000': value >= 300_000,
    'level 8': level >= 8,
    'worth 1,000,000': value >= 1_000_000,
    'level 10': level >= 10,
    title,
  };
  return (Object.keys(reached) as Goal[]).filter((goal) => reached[goal]);
}

export const reachedGoals = recordPart(async (call, me, empire) => {
  const has = await call.one<{ opened: Date | null; cars: number; title: boolean }>`select
    (select min(coalesce(ready_at, 'epoch')) from plots join items on code = item
      where owner = ${me.id} and kind = 'biz' and damaged_at is null) as opened,
    (select count(*) from vehicles where owner = ${me.id}) as cars,
    exists (select from race where player = ${me.id} and place <= 3) as title`;
  return {
    goals: has ? goalsOf(empire, me, { ...has, isOpen: has.opened !== null && has.opened <= call.now }) : [],
  };
});
