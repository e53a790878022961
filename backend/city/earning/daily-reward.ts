import { dayOf } from '../../../records/day.ts';
import type { DailyReward } from '../../../records/money/earning.ts';
import type { Player, Reading } from '../../define.ts';
import { dailyReward } from '../economy/rewards.ts';
import { vipUntil } from '../vips.ts';
import { streaksRunFrom } from './streaks.ts';

/** How far a player's streak of daily rewards has come, and what the next one pays. */
export async function dailyOf(call: Reading, me: Player): Promise<DailyReward> {
  const today = dayOf(call.now);
  const last = await call.one<{ claimed: boolean; running: boolean; streak: number }>`select
    day = ${today}::date as claimed, day >= ${await streaksRunFrom(call)}::date as running, streak
    from daily_rewards where player = ${me.id}`;
  const claimed = last?.claimed ?? false;
  const streak = last?.running ? last.streak : 0;
  return {
    claimed,
    streak,
    week: ((claimed ? streak - 1 : streak) % 7) + 1,
    next: dailyReward(streak + 1, (await vipUntil(call, me)) !== null),
    lost: last?.running === false,
  };
}
