import type { DailyReward } from '../../../records/money/earning.ts';
import type { Player, Reading } from '../../define.ts';
import { dailyReward } from '../economy/rewards.ts';
import { vipUntil } from '../vips.ts';
import { type LastClaim, streakOf } from './streaks.ts';

export async function dailyOf(call: Reading, me: Player): Promise<DailyReward> {
  const last = await call.one<LastClaim>`select day, streak from daily_rewards where player = ${me.id}`;
  const { claimed, streak } = await streakOf(call, me, last, 'daily reward');
  return {
    claimed,
    streak,
    week: ((claimed ? streak - 1 : streak) % 7) + 1,
    next: dailyReward(streak + 1, (await vipUntil(call, me)) !== null),
    lost: Boolean(last) && !streak,
  };
}
