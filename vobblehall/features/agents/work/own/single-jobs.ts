import type { AgentJobsMe, JobKey } from '../../../../../records/agents/work.ts';
import { cErr } from '../../../../map/sync/action-errors.ts';
import { refuse } from '../../../../map/sync/refusing.ts';

/** Whether the player already has an agent for a job that only one may do. Another device may have given it. */
export function isTaken(job: JobKey, { agents }: AgentJobsMe) {
  return (job === 'collector' || job === 'trader') && agents.some((agent) => agent.job?.job === job);
}

export function refuseTaken(job: JobKey) {
  const code = `one_${job}`;
  refuse(code, cErr(code, 'agent_job_set'));
}
