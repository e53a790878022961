import { dayOf } from '../../../records/day.ts';
import type { DailyClaim, EarnState } from '../../../records/money/earning.ts';
import { DAY } from '../../../records/time.ts';
import { boosts, firstWeekEnds } from '../../city/coins/starter-boost.ts';
import { dailyOf } from '../../city/earning/daily-reward.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { firstStepsOf } from '../../city/earning/first-steps.ts';
import { SMALL_EMPIRE, starterBoost } from '../../city/economy/rent.ts';
import { empireOf } from '../../city/empire.ts';
import {
  type Call,
  type Empire,
  ledger,
  need,
  type Player,
  proc,
  type Reading,
  reads,
  recordPart,
  rentBonus,
  text,
} from '../../define.ts';
import { tasksOf } from './tasks.ts';

export const rewardCoins = ledger({ 'daily reward': { income: 'rent' }, 'first steps': { income: 'rent' } });

function boostOf(call: Reading, me: Player, { value }: Empire): EarnState['boost'] {
  const end = firstWeekEnds(me);
  const daysHere = (call.now.getTime() - me.created_at.getTime()) / DAY;
  return {
    mult: starterBoost(daysHere, value),
    ...(call.now < end && { until: end.toISOString() }),
    limit: SMALL_EMPIRE,
  };
}

export const starterRent = rentBonus({ spells: async (_, player, empire) => boosts(player, empire) });

/** The coins that wait on the Earn panel. */
export const freeCoins = recordPart(async (call, me) => {
  const { claimed, next } = await dailyOf(call, me);
  return { free_coins: claimed ? 0 : next };
});

/** All ways to earn coins today. */
export const empire_earn = reads({}, async (call): Promise<EarnState> => {
  const me = await call.me();
  const empire = await empireOf(call, me);
  return {
    boost: boostOf(call, me, empire),
    daily: await dailyOf(call, me),
    starter: await firstStepsOf(call, me, empire),
    tasks: await tasksOf(call, me, empire),
  };
});

export const empire_daily_claim = proc({}, async (call): Promise<DailyClaim> => {
  const me = await call.me();
  const { claimed, streak: before, next: amount } = await dailyOf(call, me);
  need(!claimed, 'daily_done');
  const streak = before + 1;
  await call.all`insert into daily_rewards values (${me.id}, ${dayOf(call.now)}, ${streak})
    on conflict (player) do update set day = excluded.day, streak = excluded.streak`;
  await call.pay(me.id, amount, 'daily reward');
  await recordAction(call, me, 'claimDailyReward');
  return { amount, streak };
});

export async function readySteps(call: Reading, me: Player, empire: Empire) {
  const steps = await firstStepsOf(call, me, empire);
  return steps.flatMap(({ code, done, claimed, reward }) =>
    done && !claimed ? { code, coins: reward } : [],
  );
}

/** Pays for several steps at once, except for those that are already paid. */
export async function paySteps(call: Call, me: Player, steps: { code: string; coins: number }[]) {
  const paid = await call.all<{ step: string }>`insert into first_steps
    select ${me.id}, code, ${call.now}::timestamptz from unnest(${steps.map(({ code }) => code)}::text[]) asked (code)
    on conflict do nothing returning step`;
  const isPaid = new Set(paid.map(({ step }) => step));
  const sum = steps.reduce((all, { code, coins }) => all + (isPaid.has(code) ? coins : 0), 0);
  if (sum) await call.pay(me.id, sum, 'first steps');
  return sum;
}

export const empire_starter_claim = proc({ p_step: text }, async (call, { p_step }) => {
  const me = await call.me();
  const steps = await firstStepsOf(call, me, await empireOf(call, me));
  const step = steps.find(({ code }) => code === p_step);
  need(step, 'bad_step');
  need(!step.claimed, 'step_paid');
  need(step.done, 'step_open');
  await call.all`insert into first_steps values (${me.id}, ${step.code}, ${call.now})`;
  await call.pay(me.id, step.reward, 'first steps');
  return { reward: step.reward };
});
