import type { AgentJob, JobAgent } from '../../../../../records/agents/work.ts';
import { el } from '../../../../shared/elements.ts';
import { ROLE } from '../../network/agent-row.ts';
import { JOBS } from '../jobs.ts';

export function tradeOf({ job, role, status }: JobAgent) {
  const trades = [job && JOBS[job.job].title, role && status !== 'new' && ROLE[role].title];
  return trades.filter(Boolean).join(' · ') || 'No job yet';
}

/** Pausing an agent in the Agent Network pauses its job, too. */
export function isPaused({ job, status }: JobAgent) {
  return status === 'paused' || job?.active === false;
}

export function stateOf(agent: JobAgent) {
  const { job, status } = agent;
  if (isPaused(agent)) return el('em', 'dn', 'Paused');
  if (job && lacksMoney(job)) return el('em', 'gold', 'Needs money');
  if (job?.job === 'trader' && !job.cfg?.symbols.length) return el('em', 'gold', 'Needs limits');
  return job || status === 'live' ? el('em', 'up', 'Working') : el('em', null, 'Idle');
}

/** Whether an agent that deals in goods can't work, as it has neither money nor stock. */
export function lacksMoney({ job, cash, stock }: AgentJob) {
  return JOBS[job].goods.length > 0 && cash < 1 && !Object.values(stock).some(Boolean);
}
