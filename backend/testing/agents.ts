import type { JobKey } from '../../records/agents/work.ts';
import type { ServerContext } from '../define.ts';
import { stockTraders } from '../features/agents/work/trading.ts';
import { agentsAtWork } from '../features/agents/work/turns.ts';
import type { Caller, testCity } from './city.ts';

type City = ReturnType<typeof testCity>;

export async function hire(player: Caller, name: string, job: JobKey, coins = 0) {
  const look = { p_role: 'shop', p_emoji: '🤖', p_color: '#3ad1a0' };
  const agent = await player.net_create({ p_name: name, ...look });
  const p_agent = agent?.id ?? 0;
  await player.agent_job_set({ p_agent, p_job: job, p_active: true, p_markup: 1 });
  if (coins) await player.agent_job_fund({ p_agent, p_amount: coins });
  return p_agent;
}

/** Runs the jobs of all agents that are due. */
export async function runAgents(city: City) {
  const context = { settings: { stockPrices: '' }, atomic: city.atomic } as unknown as ServerContext;
  await agentsAtWork.runWithContext(context);
  await stockTraders.runWithContext(context);
}
