/** Goals of theme parks, each paid once. */
import type { ParkAwards } from '../../../../records/worlds/zire-vivi/park.ts';
import { paidGoals, payOnce } from '../../../city/earning/paid-goals.ts';
import { parkOf } from '../../../city/park/parks.ts';
import { parkGoals } from '../../../content/park/goals.ts';
import { int, need, type Player, proc, type Reading, reads } from '../../../define.ts';

export const empire_park_awards_me = reads({}, async (call): Promise<ParkAwards> => {
  const paid = await paidGoals(call, await call.me(), 'park goal');
  return { goals: parkGoals, done: [...paid.keys()].map(Number) };
});

/** Goals that the player's park has reached, paid or not. */
async function reachedIn(call: Reading, me: Player) {
  const day = (await parkOf(call, me))?.day;
  return parkGoals.filter(
    ({ rides, rating, guests }) => day && day.rides >= rides && day.rating >= rating && day.guests >= guests,
  );
}

export async function readyParkGoals(call: Reading, me: Player) {
  const paid = await paidGoals(call, me, 'park goal');
  const reached = await reachedIn(call, me);
  return reached.flatMap(({ t, coins }) => (paid.has(String(t)) ? [] : { code: String(t), coins }));
}

export const empire_park_award = proc({ p_tier: int }, async (call, { p_tier }) => {
  const me = await call.me();
  const goal = parkGoals.find(({ t }) => t === p_tier);
  need(goal, 'bad_goal');
  const { name, coins } = goal;
  need((await reachedIn(call, me)).includes(goal), 'not_yet');
  await payOnce(call, me, { source: 'park goal', code: String(p_tier) }, coins);
  return { name, coins };
});
