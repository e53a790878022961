import type { AgentJob, JobAgent } from '../../../../../records/agents/work.ts';
import { el } from '../../../../shared/elements.ts';
import { ROLE } from '../../network/agent-row.ts';
import { JOBS } from '../jobs.ts';

/** What an agent does, for coins and in the Agent Network. */
export function tradeOf({ job, role, status }: JobAgent) {
  const trades = [job && JOBS[job.job].title, role && status !== 'new' && ROLE[role].title];
  return trades.filter(Boolean).join(' · ') || 'No job yet';
}

/** Who rests in the Agent Network does no job either. */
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

/** With neither money nor anything to sell, who makes or sells goods does nothing. */
export function lacksMoney({ job, cash, stock }: AgentJob) {
  return JOBS[job].goods.length > 0 && cash < 1 && !Object.values(stock).some(Boolean);
}
