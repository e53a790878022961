import type { GoalChain, GoalChains } from '../../../records/guide/challenges.ts';
import { progressOf, reachableBy } from '../../city/earning/aims.ts';
import { paidGoals, payOnce } from '../../city/earning/paid-goals.ts';
import { reward } from '../../city/economy/rewards.ts';
import { type Chain, chains, usualLevel } from '../../content/goals/challenges.ts';
import { int, need, type Player, proc, type Reading, reads, text } from '../../define.ts';

const source = 'challenge';
const tabs = Object.entries(chains) as [GoalChain['g'], Chain[]][];
const all = tabs.flatMap(([tab, list]) => list.map((chain) => ({ ...chain, tab })));

function codeOf(chain: string, step: number) {
  return `${chain} ${step}`;
}

export async function chainsOf(call: Reading, me: Player): Promise<GoalChain[]> {
  const canReach = await reachableBy(call, me);
  const offered = all.filter(({ event, goals: [goal = 0] }) => canReach({ event, goal }));
  const progress = await progressOf(call, me, offered);
  const paid = await paidGoals(call, me, source);
  return offered.map((chain) => ({
    code: chain.code,
    g: chain.tab,
    icon: chain.icon,
    name: chain.name,
    text: chain.text,
    steps: chain.goals,
    rewards: chain.goals.map((_, index) => reward('challenges', usualLevel(chain, index))),
    have: progress(chain.event),
    done: chain.goals.flatMap((_, index) => (paid.has(codeOf(chain.code, index + 1)) ? index + 1 : [])),
  }));
}

export async function readyChallenges(call: Reading, me: Player) {
  const list = await chainsOf(call, me);
  return list.flatMap(({ code, steps, have, done, rewards }) => {
    const ready = steps.flatMap((goal, index) => (have >= goal && !done.includes(index + 1) ? index : []));
    return ready.map((index, place) => ({
      coins: rewards[index] ?? 0,
      code: codeOf(code, index + 1),
      follows: place > 0,
    }));
  });
}

export const empire_goals_me = reads({}, async (call): Promise<GoalChains> => {
  const list = await chainsOf(call, await call.me());
  const steps = list.flatMap(({ steps, have, done }) =>
    steps.map((goal, index) => ({ reached: have >= goal, claimed: done.includes(index + 1) })),
  );
  // Chains with a reward to claim come first.
  const isReady = ({ steps, have, done }: GoalChain) =>
    steps.some((goal, index) => have >= goal && !done.includes(index + 1));
  return {
    chains: [...list.filter(isReady), ...list.filter((chain) => !isReady(chain))],
    claimed: steps.filter(({ claimed }) => claimed).length,
    total: steps.length,
    open: steps.filter(({ reached, claimed }) => reached && !claimed).length,
  };
});

export const empire_goal_claim = proc({ p_code: text, p_step: int }, async (call, { p_code, p_step }) => {
  const me = await call.me();
  const chain = (await chainsOf(call, me)).find(({ code }) => code === p_code);
  const goal = chain?.steps[p_step - 1];
  const coins = chain?.rewards[p_step - 1];
  need(chain && goal !== undefined && coins !== undefined, 'bad_goal');
  need(chain.have >= goal, 'not_done');
  await payOnce(call, me, { source, code: codeOf(p_code, p_step) }, coins);
  return { name: chain.name, coins };
});
