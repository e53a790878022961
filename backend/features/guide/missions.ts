import { dayOf, minuteOf } from '../../../records/day.ts';
import type { DailyMissions } from '../../../records/guide/missions.ts';
import { progressOf } from '../../city/earning/aims.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { knownMissions, missionsOf } from '../../city/earning/missions.ts';
import { paidGoals, payOnce } from '../../city/earning/paid-goals.ts';
import { reward } from '../../city/economy/rewards.ts';
import { empireOf } from '../../city/empire.ts';
import { type Mission, missionParts } from '../../content/goals/daily-missions.ts';
import { type Call, need, type Player, proc, type Reading, talk, text } from '../../define.ts';

/** The code of the bonus for all three missions. */
const ALL = 'all3';

export async function missionsToday(call: Reading, me: Player, missions: Mission[]): Promise<DailyMissions> {
  const today = dayOf(call.now);
  const progress = await progressOf(call, me, missions, { since: today });
  const paid = await paidGoals(call, me, 'mission', today);
  const { level } = await empireOf(call, me);
  return {
    list: missions.map(({ code, name, event, goal }) => ({
      code,
      name,
      goal,
      progress: Math.min(goal, progress(event)),
      reward: reward('missions', level, missionParts.each),
      claimed: paid.has(code),
    })),
    bonus: reward('missions', level, missionParts.all),
    bonus_claimed: paid.has(ALL),
    resets: new Date(call.now.getTime() + (24 * 60 - minuteOf(call.now)) * 60_000).toISOString(),
  };
}

export async function readyMissions(call: Reading, me: Player) {
  const { list, bonus, bonus_claimed } = await missionsToday(call, me, await knownMissions(call, me));
  const day = dayOf(call.now);
  const ready = list.filter(({ claimed, progress, goal }) => !claimed && progress >= goal);
  const isAllDone =
    list.length > 0 && list.every(({ claimed, progress, goal }) => claimed || progress >= goal);
  return [
    ...ready.map(({ code, reward: coins }) => ({ coins, code, day })),
    ...(isAllDone && !bonus_claimed ? [{ coins: bonus, code: ALL, day, follows: ready.length > 0 }] : []),
  ];
}

/** Finishing missions counts towards other goals. */
export async function recordFinished(call: Call, me: Player, paid: { code: string }[]) {
  const missions = paid.filter(({ code }) => code !== ALL);
  if (missions.length) await recordAction(call, me, 'finishMission', missions.length);
}

export const empire_missions = talk({}, async (call) => {
  const me = await call.me();
  return missionsToday(call, me, await missionsOf(call, me));
});

export const empire_mission_claim = proc({ p_code: text }, async (call, { p_code: code }) => {
  const me = await call.me();
  const { list, bonus } = await missionsToday(call, me, await missionsOf(call, me));
  const source = 'mission';
  const day = dayOf(call.now);
  if (code === ALL) {
    need(
      list.every(({ claimed }) => claimed),
      'not_done',
    );
    await payOnce(call, me, { source, code, day }, bonus);
    return { ok: true };
  }
  const mission = list.find((each) => each.code === code);
  need(mission, 'bad_mission');
  need(mission.progress >= mission.goal, 'not_done');
  await payOnce(call, me, { source, code, day }, mission.reward);
  await recordAction(call, me, 'finishMission');
  return { ok: true };
});
