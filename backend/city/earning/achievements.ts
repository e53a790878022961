import type { Achievements } from '../../../records/guide/achievements.ts';
import { achievements } from '../../content/goals/achievements.ts';
import type { Call, Player } from '../../define.ts';
import { reward } from '../economy/rewards.ts';
import { progressOf, reachableBy } from './aims.ts';
import { paidGoals, payAll } from './paid-goals.ts';

const source = 'achievement';

/** Unlocks and pays new achievements. Returns all of them. */
export async function unlock(call: Call, me: Player): Promise<Achievements> {
  const unlocked = await paidGoals(call, me, source);
  const canReach = await reachableBy(call, me);
  const offered = achievements.filter((each) => unlocked.has(each.code) || canReach(each));
  const locked = offered.filter(({ code }) => !unlocked.has(code));
  const progress = await progressOf(call, me, locked);
  const reached = locked.filter(({ event, goal }) => progress(event) >= goal);
  const goals = reached.map(({ code, level }) => ({ code, coins: reward('challenges', level) }));
  const paid = await payAll(call, me, { source }, goals);
  for (const { code } of reached) unlocked.set(code, call.now);
  return {
    new: paid.length,
    paid: paid.reduce((sum, coins) => sum + coins, 0),
    list: offered.map(({ code, icon, name, desc, level }) => ({
      icon,
      name,
      desc,
      reward: reward('challenges', level),
      at: unlocked.get(code)?.toISOString() ?? null,
    })),
  };
}
