import type { FirstStep } from '../../../records/earning/earning.ts';
import { type Action, actions, type GameEvent } from '../../content/events.ts';
import { starterSteps } from '../../content/goals/starter-route.ts';
import type { Player, Reading } from '../../define.ts';
import { itemByCode } from '../economy/catalogue.ts';
import { starterRoute } from '../economy/rewards.ts';
import type { Empire } from '../empire.ts';
import { done } from './doings.ts';

/** What the steps ask of an empire as it stands. */
async function standingOf(call: Reading, me: Player, { level, tiles }: Empire) {
  const built = await call.all<{
    item: string;
  }>`select item from plots where owner = ${me.id} and item is not null`;
  const count = (kind: string) => built.filter(({ item }) => itemByCode.get(item)?.kind === kind).length;
  return new Map<GameEvent, number>([
    ['level', level],
    ['plots', tiles],
    ['shops', count('biz')],
    ['homes', count('home')],
    ['decorations', count('deco')],
  ]);
}

/** The first steps in the city, with what each pays and how far the player is. */
export async function firstStepsOf(call: Reading, me: Player, empire: Empire): Promise<FirstStep[]> {
  const paid = await call.all<{ step: string }>`select step from first_steps where player = ${me.id}`;
  const standing = paid.length < starterSteps.length ? await standingOf(call, me, empire) : new Map();
  const steps: FirstStep[] = [];
  for (const [index, { code, name, hint, event, goal }] of starterSteps.entries()) {
    const claimed = paid.some(({ step }) => step === code);
    const reached =
      claimed || !(event in actions) ? standing.get(event) : await done(call, me, event as Action);
    const reward = starterRoute[index] ?? 0;
    steps.push({ code, n: index + 1, name, hint, reward, done: claimed || reached >= goal, claimed });
  }
  return steps;
}
