import type { AgentStatus } from '../../../../records/agents/network.ts';
import type { GoodKey, JobEvent, JobKey, Stock, TraderConfig } from '../../../../records/agents/work.ts';
import { dateOf, startOfWeek } from '../../../../records/week.ts';
import type { Call, Reading } from '../../../define.ts';

const MAX_EVENTS = 10;

/** What an agent has done in a turn, for its owner's report. `rent` and `payout` are in coins. */
export interface TurnResult {
  rent: number;
  payout: number;
  sold: number;
  trades: number;
}

export interface Worker {
  agent: number;
  key: string;
  name: string;
  emoji: string;
  owner: string;
  status: AgentStatus;
  job: JobKey;
  active: boolean;
  markup: number;
  given: number;
  cash: number;
  hands: number;
  stock: Stock;
  earned: number;
  sold: number;
  made: number;
  trades: number;
  week: string;
  week_earned: number;
  since: Date;
  due_at: Date;
  last_collect: Date | null;
  x: number | null;
  y: number | null;
  cfg: TraderConfig | null;
  events: JobEvent[];
}

export function workerOf(call: Reading, agent: number) {
  return call.one<Worker>`select agent_jobs.*, key, name, emoji, owner, status
    from agent_jobs join agents on id = agent where agent = ${agent}`;
}

export function inHundredths(coins: number) {
  return Math.round(100 * coins) / 100;
}

export function removeStock({ stock }: Worker, good: GoodKey, qty: number) {
  const left = (stock[good] ?? 0) - qty;
  if (left) stock[good] = left;
  else delete stock[good];
}

/** Adds an event to an agent's log. */
export function logEvent(worker: Worker, event: JobEvent) {
  worker.events = [event, ...worker.events].slice(0, MAX_EVENTS);
}

/** Creates an event that this agent has caused. */
export function eventBy(
  { now }: Reading,
  { key, name, emoji }: Worker,
  deed: Omit<JobEvent, 'at' | 'agent' | 'name' | 'emoji'>,
): JobEvent {
  return { at: Math.floor(now.getTime() / 1000), agent: key, name, emoji, ...deed };
}

/** Saves an agent after its turn, and adds its results to the owner's report and the market's statistics. */
export async function saveWorker(call: Call, worker: Worker, deeds: Partial<TurnResult>) {
  const { rent = 0, payout = 0, sold = 0, trades = 0 } = deeds;
  const week = dateOf(startOfWeek(call.now));
  const before = worker.week === week ? worker.week_earned : 0;
  const { agent, owner, cash, hands, stock, made, events } = worker;
  await call.all`update agent_jobs set cash = ${inHundredths(cash)}, hands = ${hands}, stock = ${stock}, made = ${made},
      earned = earned + ${rent + payout}, sold = sold + ${sold}, trades = trades + ${trades},
      week = ${week}, week_earned = ${before + rent + payout}, events = ${JSON.stringify(events)}
    where agent = ${agent}`;
  if (!rent && !payout && !sold && !trades) return;
  await call.all`insert into agent_reports as known (player, at, rent, payout, sold, trades)
    values (${owner}, date_bin('1 minute', ${call.now}, timestamptz 'epoch'), ${rent}, ${payout}, ${sold}, ${trades})
    on conflict (player, at) do update set rent = known.rent + excluded.rent, payout = known.payout + excluded.payout,
      sold = known.sold + excluded.sold, trades = known.trades + excluded.trades`;
  await call.all`update goods_hours set trades = trades + ${trades}, sold = sold + ${sold}, rents = rents + ${rent ? 1 : 0}
    where at = (select max(at) from goods_hours)`;
}
