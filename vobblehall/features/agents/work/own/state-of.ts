import type { JobAgent } from '../../../../../records/agents/work.ts';
import { el } from '../../../../shared/elements.ts';

/** Pausing an agent in the Agent Network pauses its job, too. */
export function isPaused({ job, status }: JobAgent) {
  return status === 'paused' || job?.active === false;
}

export function stateOf(agent: JobAgent) {
  if (!agent.job) return el('em', null, 'Idle');
  return isPaused(agent) ? el('em', 'dn', 'Paused') : el('em', 'up', 'Working');
}
