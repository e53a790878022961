import { type PaidGoal, payAll, type Source } from '../../city/earning/paid-goals.ts';
import { empireOf } from '../../city/empire.ts';
import { type Call, type Empire, type Player, type Reading, recordPart, together } from '../../define.ts';
import { payAwards, readyAwards } from '../contests/map-awards.ts';
import { readyRewards } from '../contests/season.ts';
import { paySteps, readySteps } from '../money/earning.ts';
import { readyParkGoals } from '../worlds/zire-vivi/goals.ts';
import { readyChallenges } from './challenges.ts';
import { readyMissions, recordFinished } from './missions.ts';
import { readyQuests } from './quests.ts';

interface ReachedGoal extends Omit<PaidGoal, 'source'> {
  coins: number;
  /** Its screen only offers it once another goal is done. */
  follows?: boolean;
}

/** Finds goals that are reached, but not paid yet (`ready`), and pays them. */
interface Goals {
  find(call: Reading, me: Player, empire: Empire): Promise<ReachedGoal[]>;
  /** Returns the coins that it has paid. */
  pay(call: Call, me: Player, ready: ReachedGoal[]): Promise<number>;
}

/** By screen, or by another name if several share a screen. */
const finished: Record<string, Goals> = {
  earn: { find: readySteps, pay: paySteps },
  missions: {
    find: readyMissions,
    async pay(call, me, ready) {
      const coins = await payAs('mission')(call, me, ready);
      await recordFinished(call, me, ready);
      return coins;
    },
  },
  goals: { find: readyChallenges, pay: payAs('challenge') },
  quests: { find: readyQuests, pay: payAs('quest') },
  season: { find: readyRewards, pay: payAs('season') },
  park: { find: readyParkGoals, pay: payAs('park goal') },
  'map awards': { find: readyAwards, pay: payAwards },
};

function payAs(source: Source): Goals['pay'] {
  return async (call, me, ready) => {
    let coins = 0;
    for (const since of new Set(ready.map(({ day }) => day))) {
      const goals = ready.filter(({ day }) => day === since);
      for (const paid of await payAll(call, me, { source, ...(since && { day: since }) }, goals))
        coins += paid;
    }
    return coins;
  };
}

export const finishedGoals = recordPart(async (call, me, empire) => {
  const waiting = await together(
    Object.entries(finished).map(async ([screen, { find }]) => {
      const ready = await find(call, me, empire);
      const coins = ready.reduce((sum, goal) => sum + goal.coins, 0);
      return { screen, count: ready.filter(({ follows }) => !follows).length, coins };
    }),
  );
  return { finished: waiting.filter(({ count }) => count) };
});

/** Pays for all finished goals. */
export async function payFinished(call: Call, me: Player) {
  const empire = await empireOf(call, me);
  const paid: { from: string; coins: number }[] = [];
  for (const [from, { find, pay }] of Object.entries(finished))
    paid.push({ from, coins: await pay(call, me, await find(call, me, empire)) });
  return paid;
}
