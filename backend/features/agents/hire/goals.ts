import type { Note } from '../../../city/agents/letter.ts';
import { missionsOf } from '../../../city/earning/missions.ts';
import { chainsOf } from '../../guide/challenges.ts';
import { missionsToday } from '../../guide/missions.ts';
import { boardOf } from '../../guide/quests.ts';
import type { Case } from './case.ts';

const MAX_GOALS = 5;

interface Goal {
  title: string;
  done: number;
  goal: number;
  coins: number;
}

export async function nearGoals({ call, me, isOwn }: Case) {
  if (!isOwn) return {};
  const missions = await missionsToday(call, me, await missionsOf(call, me));
  const { board } = await boardOf(call, me);
  const open: Goal[] = [
    ...missions.list.map(({ name, progress, goal, reward }) => asGoal(name, progress, goal, reward)),
    ...[...board.weekly, ...board.explore]
      .filter(({ claimed }) => !claimed)
      .map(({ name, progress, goal, reward }) => asGoal(name, progress, goal, reward)),
    ...(await chainsOf(call, me)).flatMap(({ name, have, steps, rewards }) => {
      const next = steps.findIndex((goal) => goal > have);
      return next < 0 ? [] : asGoal(name, have, steps[next] ?? 0, rewards[next] ?? 0);
    }),
  ];
  const near = open
    .filter(({ done, goal }) => done < goal && (done >= goal / 2 || goal - done <= 1))
    .sort((one, other) => left(one) - left(other) || other.coins - one.coins)
    .slice(0, MAX_GOALS);
  const notes = near.map((goal): Note => ({ about: 'goal', ...goal, missing: goal.goal - goal.done }));
  return { notes: notes.length ? notes : [{ about: 'noGoal' }] };
}

function asGoal(title: string, done: number, goal: number, coins: number): Goal {
  return { title, done: Math.floor(done), goal, coins };
}

function left({ done, goal }: Goal) {
  return 1 - done / goal;
}
