/** Agents take their turns in separate transactions, so that players never wait for thousands of them. */

import { HOUR } from '../../../../records/time.ts';
import { playerOf } from '../../../city/coins/debts.ts';
import { handsOf, MAX_STOCK_HOURS } from '../../../city/economy/markets/goods.ts';
import { empireOf } from '../../../city/empire.ts';
import { logError } from '../../../database/unavailable.ts';
import { type Call, everyWithContext, ledger } from '../../../define.ts';
import { collectRent } from './collecting.ts';
import { sellToCity, work } from './making.ts';
import { findPlace } from './places.ts';
import { pricesNow } from './prices.ts';
import { eventBy, inHundredths, logEvent, saveWorker, type Worker, workerOf } from './worker.ts';

export const workCoins = ledger({ 'agent profit': { income: 'rent' } });

/** Agents per query. */
const BATCH_SIZE = 100;
/** Hours between two turns. */
const COLLECTOR_HOURS = 4;
const MAKER_HOURS = 1;

export const agentsAtWork = everyWithContext(10, async ({ atomic }) => {
  let due = await atomic(dueAgents);
  while (due.length) {
    for (const { agent } of due) {
      await atomic((call) => takeTurn(call, agent)).catch((error: Error) => {
        logError(`Agent ${agent} could not work:`, error);
        return atomic((call) => scheduleTurn(call, agent, new Date(call.now.getTime() + HOUR)));
      });
    }
    due = await atomic(dueAgents);
  }
});

function dueAgents(call: Call) {
  return call.all<{ agent: number }>`select agent from agent_jobs
    where active and due_at <= ${call.now} and job <> 'trader' order by due_at limit ${BATCH_SIZE}`;
}

function scheduleTurn(call: Call, agent: number, at: Date | 'infinity') {
  return call.all`update agent_jobs set due_at = ${at} where agent = ${agent}`;
}

/** Makes up for missed turns in a single one. */
async function takeTurn(call: Call, agent: number) {
  const worker = await workerOf(call, agent);
  if (!worker?.active || worker.due_at > call.now) return;
  const { since, due_at, job, status } = worker;
  const every = (job === 'collector' ? COLLECTOR_HOURS : MAKER_HOURS) * HOUR;
  const turns = 1 + Math.floor((call.now.getTime() - due_at.getTime()) / every);
  const next = new Date(due_at.getTime() + turns * every);
  await scheduleTurn(call, agent, next);
  if (status === 'paused') return;
  if (job === 'collector') return collectRent(call, worker);
  const hours = Math.min(turns, MAX_STOCK_HOURS);
  // Counts from the start of the job, so that agents can't switch to it for the last hour of a long piece of work.
  const from = Math.floor((next.getTime() - since.getTime()) / HOUR) - hours;
  await workInStall(call, worker, { hours, from });
}

async function workInStall(call: Call, worker: Worker, time: { from: number; hours: number }) {
  const { level } = await empireOf(call, await playerOf(call, worker.owner));
  worker.hands = handsOf(level);
  const shift = { ...time, prices: await pricesNow(call) };
  const sold = sellToCity(call, worker, shift);
  const payout = await payProfit(call, worker);
  await work(call, worker, shift);
  await saveWorker(call, worker, { sold, payout });
  await findPlace(call, worker);
  // Without money and goods, there is nothing to do until the owner adds some.
  if (worker.cash < 1 && !Object.keys(worker.stock).length)
    await scheduleTurn(call, worker.agent, 'infinity');
}

/** Pays out the agent's profit beyond its working money, in whole coins. */
async function payProfit(call: Call, worker: Worker) {
  const profit = Math.floor(worker.cash - worker.given);
  if (profit < 1) return 0;
  worker.cash = inHundredths(worker.cash - profit);
  await call.pay(worker.owner, profit, 'agent profit');
  logEvent(worker, eventBy(call, worker, { kind: 'payout', amount: profit }));
  return profit;
}
