import type { FirstStep } from '../../../records/money/earning.ts';
import { starterSteps } from '../../content/goals/starter-route.ts';
import type { Empire, Player, Reading } from '../../define.ts';
import { starterRoute } from '../economy/rewards.ts';
import { progressOf } from './aims.ts';

export async function firstStepsOf(call: Reading, me: Player, empire: Empire): Promise<FirstStep[]> {
  const paid = await call.all<{ step: string }>`select step from first_steps where player = ${me.id}`;
  const isPaid = (code: string) => paid.some(({ step }) => step === code);
  const progress = await progressOf(
    call,
    me,
    starterSteps.filter(({ code }) => !isPaid(code)),
    { empire },
  );
  return starterSteps.map(({ code, name, hint, event, goal }, index) => {
    const claimed = isPaid(code);
    const reward = starterRoute[index] ?? 0;
    return { code, n: index + 1, name, hint, reward, done: claimed || progress(event) >= goal, claimed };
  });
}
