import {
  type Arguments,
  type Player,
  type Procedure,
  proc,
  type Reading,
  recordPart,
  type Shape,
  together,
} from '../../define.ts';
import { empire_goal_claim, readyChallenges } from './challenges.ts';
import { empire_mission_claim, readyMissions } from './missions.ts';
import { empire_quest_claim, readyQuests } from './quests.ts';

interface Ready<S extends Shape> {
  coins: number;
  args: Arguments<S>;
  /** Its screen offers it only after another one. */
  follows?: boolean;
}

/** What is done and waits for its coins, and the procedure that pays them. */
interface Source<S extends Shape = Shape> {
  find(call: Reading, me: Player): Promise<Ready<S>[]>;
  claim: Procedure<S>;
}

function source<S extends Shape>(find: Source<S>['find'], claim: Procedure<S>) {
  return { find, claim } as unknown as Source;
}

/** By the screens where it stands. */
const sources: Record<string, Source> = {
  missions: source(readyMissions, empire_mission_claim),
  goals: source(readyChallenges, empire_goal_claim),
  quests: source(readyQuests, empire_quest_claim),
};

function sum(ready: { coins: number }[]) {
  return ready.reduce((all, { coins }) => all + coins, 0);
}

export const finishedGoals = recordPart(async (call, me) => {
  const finished = await together(
    Object.entries(sources).map(async ([screen, { find }]) => {
      const ready = await find(call, me);
      return { screen, count: ready.filter(({ follows }) => !follows).length, coins: sum(ready) };
    }),
  );
  return { finished: finished.filter(({ count }) => count) };
});

/** Pays for everything that is done. */
export const empire_finished_claim = proc({}, async (call, _args, settings) => {
  const me = await call.me();
  let coins = 0;
  for (const { find, claim } of Object.values(sources)) {
    const ready = await find(call, me);
    // What stands for all of them comes last, when they are paid.
    for (const { args } of ready) await claim.run(call, args, settings);
    coins += sum(ready);
  }
  return { coins };
});
