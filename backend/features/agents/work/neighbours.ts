/** Agents of AI players work on the square from the first day, so that it is never empty. */
import { randomBytes } from 'node:crypto';
import type { JobKey } from '../../../../records/agents/work.ts';
import { HOUR } from '../../../../records/time.ts';
import { dateOf, startOfWeek } from '../../../../records/week.ts';
import { workers } from '../../../content/agents/work.ts';
import { type Call, every, once, type Player } from '../../../define.ts';
import { placeForNeighbour } from './places.ts';
import { pricesNow } from './prices.ts';

/** The working money of each agent. */
const WORKING_MONEY = 5_000;

export const neighboursAgents = once(async (call) => {
  await call.insert('goods_hours', [{ at: call.now, prices: await pricesNow(call) }]);
  const week = dateOf(startOfWeek(call.now));
  for (const { owner: handle, job, ...look } of workers) {
    const owner = await call.one<Player>`select * from players
      where handle = ${`@${handle}`} and is_neighbour`;
    const isTaken = await call.one`select from agents where look_of(name) = look_of(${look.name})`;
    if (!owner || isTaken) continue;
    const agent = await call.one<{
      id: number;
    }>`insert into agents (key, owner, name, emoji, color, status, made_at)
      values (${randomBytes(6).toString('hex')}, ${owner.id}, ${look.name}, ${look.emoji}, ${look.color}, 'live',
        ${call.now}) returning id`;
    const money = job === 'collector' ? 0 : Math.max(0, Math.min(WORKING_MONEY, owner.balance));
    if (money) await call.pay(owner.id, -money, 'agent money');
    const resting = { agent: agent?.id, job, active: false, markup: 1, given: money, cash: money, week };
    await call.insert('agent_jobs', [{ ...resting, since: call.now, due_at: call.now }]);
  }
  await restoreAgents(call);
});

interface PausedAgent {
  agent: number;
  job: JobKey;
}

/** Brings back agents that have made room for those of players, oldest first. */
async function restoreAgents(call: Call) {
  const resting = await call.all<PausedAgent>`select agent, job
    from agent_jobs join agents on agents.id = agent join players on players.id = owner
    where not active and is_neighbour order by agent`;
  for (const { agent, job } of resting) {
    const place = job === 'collector' ? { x: null, y: null } : await placeForNeighbour(call);
    if (!place) return;
    await call.all`update agent_jobs set active = true, x = ${place.x}, y = ${place.y},
        due_at = greatest(due_at, ${call.now})
      where agent = ${agent}`;
  }
}

export const stallsOfNeighbours = every(HOUR / 1000, restoreAgents);
