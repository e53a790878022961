import { type PaidGoal, payAll, type Source } from '../../city/earning/paid-goals.ts';
import { type Call, type Player, proc, type Reading, recordPart, together } from '../../define.ts';
import { readyChallenges } from './challenges.ts';
import { noteFinished, readyMissions } from './missions.ts';
import { readyQuests } from './quests.ts';

interface Ready extends Omit<PaidGoal, 'source'> {
  coins: number;
  /** Its screen offers it only after another one. */
  follows?: boolean;
}

/** What is done and waits for its coins. */
interface Goals {
  source: Source;
  find(call: Reading, me: Player): Promise<Ready[]>;
  /** What comes of it. */
  note?(call: Call, me: Player, paid: Ready[]): Promise<unknown>;
}

/** By the screens where they stand. */
const finished: Record<string, Goals> = {
  missions: { source: 'mission', find: readyMissions, note: noteFinished },
  goals: { source: 'challenge', find: readyChallenges },
  quests: { source: 'quest', find: readyQuests },
};

export const finishedGoals = recordPart(async (call, me) => {
  const waiting = await together(
    Object.entries(finished).map(async ([screen, { find }]) => {
      const ready = await find(call, me);
      const coins = ready.reduce((sum, goal) => sum + goal.coins, 0);
      return { screen, count: ready.filter(({ follows }) => !follows).length, coins };
    }),
  );
  return { finished: waiting.filter(({ count }) => count) };
});

/** Pays for everything that is done. */
export const empire_finished_claim = proc({}, async (call) => {
  const me = await call.me();
  let coins = 0;
  for (const { source, find, note } of Object.values(finished)) {
    const ready = await find(call, me);
    for (const since of new Set(ready.map(({ day }) => day))) {
      const goals = ready.filter(({ day }) => day === since);
      for (const paid of await payAll(call, me, { source, ...(since && { day: since }) }, goals))
        coins += paid;
    }
    await note?.(call, me, ready);
  }
  return { coins };
});
