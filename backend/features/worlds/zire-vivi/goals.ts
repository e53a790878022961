/** Goals of theme parks, each paid once. */
import type { ParkAwards } from '../../../../records/worlds/zire-vivi/park.ts';
import { paidGoals, payOnce } from '../../../city/earning/paid-goals.ts';
import { parkOf } from '../../../city/park/parks.ts';
import { parkGoals } from '../../../content/park/goals.ts';
import { int, need, proc, reads } from '../../../define.ts';

export const empire_park_awards_me = reads({}, async (call): Promise<ParkAwards> => {
  const paid = await paidGoals(call, await call.me(), 'park goal');
  return { goals: parkGoals, done: [...paid.keys()].map(Number) };
});

export const empire_park_award = proc({ p_tier: int }, async (call, { p_tier }) => {
  const me = await call.me();
  const goal = parkGoals.find(({ t }) => t === p_tier);
  need(goal, 'bad_goal');
  const { name, coins, rides, rating, guests } = goal;
  const day = (await parkOf(call, me))?.day;
  need(day && day.rides >= rides && day.rating >= rating && day.guests >= guests, 'not_yet');
  await payOnce(call, me, { source: 'park goal', code: String(p_tier) }, coins);
  return { name, coins };
});
