import { dayOf } from '../../../records/day.ts';
import type { DailyClaim, EarnState } from '../../../records/earning.ts';
import { dailyOf } from '../../city/daily-reward.ts';
import { SMALL_EMPIRE, STARTER_DAYS, starterBoost } from '../../city/economy/rent.ts';
import { empireOf } from '../../city/empire.ts';
import { need, type Player, proc, type Reading, reads } from '../../define.ts';

const DAY = 86_400_000;

async function boostOf(call: Reading, me: Player): Promise<EarnState['boost']> {
  const { value } = await empireOf(call, me);
  const end = new Date(me.created_at.getTime() + STARTER_DAYS * DAY);
  const daysHere = (call.now.getTime() - me.created_at.getTime()) / DAY;
  return {
    mult: starterBoost(daysHere, value),
    ...(call.now < end && { until: end.toISOString() }),
    limit: SMALL_EMPIRE,
  };
}

/** Every way to earn coins today. */
export const empire_earn = reads({}, async (call): Promise<EarnState> => {
  const me = await call.me();
  return { boost: await boostOf(call, me), daily: await dailyOf(call, me) };
});

export const empire_daily_claim = proc({}, async (call): Promise<DailyClaim> => {
  const me = await call.me();
  const { claimed, streak: before, next: amount } = await dailyOf(call, me);
  need(!claimed, 'daily_done');
  const streak = before + 1;
  await call.all`insert into daily_rewards values (${me.id}, ${dayOf(call.now)}, ${streak})
    on conflict (player) do update set day = excluded.day, streak = excluded.streak`;
  await call.pay(me.id, amount, 'daily reward');
  return { amount, streak };
});
