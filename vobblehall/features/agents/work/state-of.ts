import type { JobAgent } from '../../../../records/agents/work.ts';
import { el } from '../../../shared/elements.ts';

/** Who rests in the Agent Network does no job either. */
export function stateOf({ job, status }: JobAgent) {
  if (!job) return el('em', null, 'Idle');
  return job.active && status !== 'paused' ? el('em', 'up', 'Working') : el('em', 'dn', 'Paused');
}
