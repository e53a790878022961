/** Players give jobs to their agents, and money to work with. */
import { type GoodKey, JOB_KEYS, type JobKey, MARKUPS } from '../../../../records/agents/work.ts';
import { dateOf, startOfWeek } from '../../../../records/week.ts';
import { handsOf, LEFTOVER_FACTOR } from '../../../city/economy/markets/goods.ts';
import { empireOf } from '../../../city/empire.ts';
import { heldBy } from '../../../city/stock-exchange/agents-stocks.ts';
import { takeCash } from '../../../city/working-money.ts';
import { bool, type Call, int, type Kind, need, proc, type Reading } from '../../../define.ts';
import { ownAgent } from '../network/agents.ts';
import { sellPieces } from './making.ts';
import { findPlace } from './places.ts';
import { pricesNow } from './prices.ts';
import { saveWorker, type Worker, workerOf } from './worker.ts';

/** Jobs without working money and stock. */
const JOBS_WITHOUT_STOCK: JobKey[] = ['collector', 'trader'];

const markup: Kind<number> = (value): value is number => MARKUPS.some((each) => each === value);

export async function ownWorker(call: Reading, id: number) {
  await ownAgent(call, id);
  const worker = await workerOf(call, id);
  need(worker, 'no_job');
  return worker;
}

/** Assigns a job. The next turn stays due when it was, so that changing jobs never brings extra work. */
export const agent_job_set = proc(
  {
    p_agent: int,
    p_job: (value): value is string => typeof value === 'string',
    p_active: bool,
    p_markup: markup,
  },
  async (call, { p_agent, p_job, p_active, p_markup }) => {
    const me = await call.me();
    const { owner } = await ownAgent(call, p_agent);
    const job = JOB_KEYS.find((each) => each === p_job);
    need(job, 'bad_job');
    const others = await call.all<{ job: JobKey }>`select job from agent_jobs join agents on id = agent
      where owner = ${owner} and agent <> ${p_agent}`;
    const isTaken = others.some((other) => other.job === job);
    need(job !== 'trader' || !isTaken, 'one_trader');
    need(job !== 'collector' || !isTaken, 'one_collector');
    const before = await workerOf(call, p_agent);
    if (before && before.job !== job) await leaveJob(call, before, job);
    const { level } = await empireOf(call, me);
    await call.all`insert into agent_jobs as known (agent, job, active, markup, hands, week, since, due_at)
      values (${p_agent}, ${job}, ${p_active}, ${p_markup}, ${handsOf(level)}, ${dateOf(startOfWeek(call.now))}, ${call.now},
        ${call.now})
      on conflict (agent) do update set job = excluded.job, active = excluded.active, markup = excluded.markup,
        since = case when known.job = excluded.job then known.since else excluded.since end,
        due_at = case when known.due_at = 'infinity' then excluded.due_at
          when known.job = 'trader' and excluded.job <> 'trader'
            then greatest(excluded.due_at, known.since + interval '1 hour')
          else least(greatest(known.due_at, excluded.due_at), excluded.due_at + interval '1 hour') end`;
    await takePlace(call, p_agent);
    return true;
  },
);

async function leaveJob(call: Call, worker: Worker, next: JobKey) {
  if (worker.job === 'trader') need(!(await heldBy(call, worker)).length, 'trader_open');
  const prices = await pricesNow(call);
  let sold = 0;
  for (const [good, qty] of Object.entries(worker.stock) as [GoodKey, number][]) {
    sold += qty;
    sellPieces(call, worker, good, qty, prices[good] * LEFTOVER_FACTOR);
  }
  await saveWorker(call, worker, { sold });
  if (JOBS_WITHOUT_STOCK.includes(next)) await giveBack(call, worker, Math.floor(worker.cash));
}

async function giveBack(call: Call, { agent, owner }: Worker, coins: number) {
  if (!coins) return;
  await takeCash(call, agent, coins);
  await call.pay(owner, coins, 'agent money');
}

/** Gives a stall to agents that need one, and frees those of others. */
async function takePlace(call: Call, agent: number) {
  const worker = await workerOf(call, agent);
  if (worker?.active && worker.job !== 'collector') return findPlace(call, worker);
  return call.all`update agent_jobs set x = null, y = null where agent = ${agent}`;
}

/** Adds working money, or takes some back if the amount is negative. */
export const agent_job_fund = proc({ p_agent: int, p_amount: int }, async (call, { p_agent, p_amount }) => {
  const worker = await ownWorker(call, p_agent);
  need(!JOBS_WITHOUT_STOCK.includes(worker.job), 'no_job');
  need(p_amount, 'bad_amount');
  if (p_amount < 0) {
    const coins = Math.min(-p_amount, Math.floor(worker.cash));
    need(coins, 'bad_amount');
    await giveBack(call, worker, coins);
    return true;
  }
  await call.pay(worker.owner, -p_amount, 'agent money');
  await call.all`update agent_jobs set cash = cash + ${p_amount}, given = given + ${p_amount},
      due_at = case when due_at = 'infinity' then ${call.now} else due_at end
    where agent = ${p_agent}`;
  return true;
});
