import { dayOf } from '../../../records/day.ts';
import type { EarnState } from '../../../records/money/earning.ts';
import { taskRules, type ZezoTask } from '../../../records/money/tasks.ts';
import { DAY, HOUR } from '../../../records/time.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { tasksIn } from '../../city/earning/task-rounds.ts';
import { starterBoost } from '../../city/economy/rent.ts';
import { taskPay } from '../../city/economy/rewards.ts';
import { empireOf } from '../../city/empire.ts';
import { corners, TASKS_AT_A_TIME, type Task, taskSeconds, tasks } from '../../content/town/tasks.ts';
import { type Empire, int, ledger, need, type Player, proc, type Reading } from '../../define.ts';

export const taskCoins = ledger({ task: { income: 'rent' } });

const ROUND_MS = taskRules.hours * HOUR;
/** Rounds within which no task is repeated. They last a day. */
const ROUNDS_WITHOUT_REPEATS = 12;
const TASKS_A_DAY = taskRules.aDay;

interface Run {
  idx: number;
  title: string;
  started_at: Date;
  ends_at: Date;
  done_on: string | null;
}

function daysHere({ now }: Reading, { created_at }: Player) {
  return (now.getTime() - created_at.getTime()) / DAY;
}

/** The tasks that a player can do now. A running one from an earlier round comes first. */
export async function tasksOf(call: Reading, me: Player, { value }: Empire): Promise<EarnState['tasks']> {
  const today = dayOf(call.now);
  const round = Math.floor(call.now.getTime() / ROUND_MS);
  const first = round * TASKS_AT_A_TIME;
  const runs = await call.all<Run>`select idx, title, started_at, ends_at, done_on from task_runs
    where player = ${me.id}
      and (idx > ${first - ROUNDS_WITHOUT_REPEATS * TASKS_AT_A_TIME} or done_on = ${today}::date or done_on is null)`;
  const days = daysHere(call, me);
  // Pages multiply this by the boost.
  const coins = taskPay(value, days, 1 / TASKS_A_DAY) / starterBoost(days, value);
  const show = (idx: number, task: Task) =>
    taskOf(
      idx,
      task,
      coins,
      runs.find((run) => run.idx === idx),
    );
  const begun = new Set(runs.filter(({ idx }) => idx < first).map(({ title }) => title));
  const list = tasksIn(round, begun).map((task, place) => show(first + place, task));
  // One from an earlier round can still be finished.
  const late = runs.find(({ idx, done_on }) => idx < first && !done_on);
  const lateTask = tasks.find(({ title }) => title === late?.title);
  if (late && lateTask) list.unshift(show(late.idx, lateTask));
  return {
    list,
    done_today: runs.filter(({ done_on }) => done_on === today).length,
    cap: TASKS_A_DAY,
    next_at: new Date((round + 1) * ROUND_MS).toISOString(),
  };
}

function taskOf(idx: number, task: Task, coins: number, run?: Run): ZezoTask {
  const { kind, title, text, from, to } = task;
  return {
    idx,
    kind,
    title,
    text,
    reward: coins,
    secs: taskSeconds(task),
    state: !run ? 'open' : run.done_on ? 'done' : 'active',
    ax: corners[from].x,
    ay: corners[from].y,
    ...(to && { bx: corners[to].x, by: corners[to].y }),
    ...(run && { started_at: run.started_at.toISOString(), ends_at: run.ends_at.toISOString() }),
  };
}

export const empire_task_start = proc({ p_idx: int }, async (call, { p_idx }) => {
  const me = await call.me();
  const { list, done_today, cap } = await tasksOf(call, me, await empireOf(call, me));
  const task = list.find(({ idx }) => idx === p_idx);
  need(task, 'bad_task');
  need(task.state !== 'done', 'task_taken');
  need(!list.some(({ state }) => state === 'active'), 'task_busy');
  need(done_today < cap, 'task_cap');
  const ends_at = new Date(call.now.getTime() + task.secs * 1000);
  await call.all`insert into task_runs (player, idx, title, started_at, ends_at)
    values (${me.id}, ${p_idx}, ${task.title}, ${call.now}, ${ends_at})`;
  return { ends_at };
});

export const empire_task_finish = proc({ p_idx: int }, async (call, { p_idx }) => {
  const me = await call.me();
  const run = await call.one<Run>`select ends_at, done_on from task_runs
    where player = ${me.id} and idx = ${p_idx}`;
  need(run, 'bad_task');
  need(!run.done_on, 'task_taken');
  need(run.ends_at <= call.now, 'task_running');
  await call.all`update task_runs set done_on = ${dayOf(call.now)} where player = ${me.id} and idx = ${p_idx}`;
  const { value } = await empireOf(call, me);
  const amount = Math.round(taskPay(value, daysHere(call, me), 1 / TASKS_A_DAY));
  await call.pay(me.id, amount, 'task');
  await recordAction(call, me, 'finishTask');
  return { amount };
});
