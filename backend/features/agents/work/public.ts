import {
  type AgentZezoPublic,
  GOODS,
  type GoodKey,
  type JobEvent,
  type WorkingAgent,
} from '../../../../records/agents/work.ts';
import { DAY } from '../../../../records/time.ts';
import { dateOf, startOfWeek } from '../../../../records/week.ts';
import type { Prices } from '../../../city/economy/markets/goods.ts';
import { goods } from '../../../content/agents/work.ts';
import { listOf, optional, type Reading, reads, text } from '../../../define.ts';
import { isOnSquare, stalls } from './places.ts';

/** Agents on the square and those with the most followers come first. */
const MAX_AGENTS = 150;
/** Per agent. */
const MAX_EVENTS = 3;

type PublicAgent = WorkingAgent & { events: JobEvent[]; isOnLand: boolean };

/** `p_keys` are always included: the player's own agents, and those that they follow. */
export const agent_zezo_public = reads(
  { p_keys: optional(listOf(text)) },
  async (call, { p_keys }): Promise<AgentZezoPublic> => {
    const visible = await agentsShown(call, p_keys ?? []);
    return {
      agents: visible.map(({ events: _, isOnLand, ...agent }) => ({
        ...agent,
        ...(!isOnLand && !isOnSquare(agent) && { x: null, y: null }),
      })),
      feed: latest(visible.flatMap(({ events }) => events.slice(0, MAX_EVENTS))),
      prices: await pricesShown(call),
      stats: await figures(call, visible),
    };
  },
);

/** Includes paused agents that have followers. Picks the agents before it reads all their data. */
function agentsShown(call: Reading, keys: string[]) {
  return call.all<PublicAgent>`with follows as (select agent, count(*) as followers from agent_follows group by agent),
    shown as materialized (
      select agent, coalesce(followers, 0) as followers
      from agent_jobs left join follows using (agent) join agents on id = agent
        left join json_to_recordset(${stalls}) as stall (x int, y int) using (x, y)
      where active or followers > 0
      order by key = any(${keys}) desc, stall.x is null, followers desc nulls last, since, agent
      limit ${MAX_AGENTS + keys.length}
    )
    select key, name, emoji, color, job, active and status <> 'paused' as on, handle as owner,
      extract(epoch from since)::int as since, agent_jobs.x, agent_jobs.y, stock, events,
      case when week = ${dateOf(startOfWeek(call.now))} then week_earned else 0 end as week,
      followers, plots.owner is not null as "isOnLand"
    from shown join agent_jobs using (agent) join agents on agents.id = agent join players on players.id = agents.owner
    left join plots on plots.x = agent_jobs.x and plots.y = agent_jobs.y and plots.owner = agents.owner and item is null
    order by agent_jobs.x is null, followers desc, since, agent`;
}

/** Removes duplicates: a trade is stored with both agents. */
function latest(events: JobEvent[]) {
  const unique = new Map(events.map((event) => [JSON.stringify(event), event]));
  return [...unique.values()].sort((one, other) => other.at - one.at);
}

async function pricesShown(call: Reading) {
  const [now, before = now] = await call.all<{ prices: Prices }>`select prices from goods_hours
    order by at desc limit 2`;
  return (Object.keys(goods) as GoodKey[]).map((key) => {
    const { name, usual } = goods[key];
    return { emoji: GOODS[key], name, price: now?.prices[key] ?? usual, prev: before?.prices[key] ?? usual };
  });
}

/** If not all agents are shown, takes the number that was counted in the last hour. */
async function figures(call: Reading, agents: PublicAgent[]) {
  const day = new Date(call.now.getTime() - DAY);
  const found = await call.one<
    AgentZezoPublic['stats']
  >`select coalesce((array_agg(working order by at desc))[1], 0) as working,
      coalesce(sum(trades), 0) as trades24h, coalesce(sum(sold), 0) as sold24h, coalesce(sum(rents), 0) as rent24h
    from goods_hours where at > ${day}`;
  const stats = found ?? { working: 0, trades24h: 0, sold24h: 0, rent24h: 0 };
  return agents.length < MAX_AGENTS ? { ...stats, working: agents.filter(({ on }) => on).length } : stats;
}
