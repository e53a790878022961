import type { AgentJob, JobAgent } from '../../../../../records/agents/work.ts';
import { zezoAct } from '../../../../map/sync/actions.ts';
import { refuse } from '../../../../map/sync/refusing.ts';
import { fetchJob } from '../answers.ts';

type Choices = Pick<AgentJob, 'job' | 'active' | 'markup'>;

/** Changes a part of an agent's job. Reads the rest again first, as another device may have changed it. */
export async function changeJob(
  agent: JobAgent,
  change: Partial<Choices>,
  text: string,
  button?: HTMLButtonElement,
) {
  let now: AgentJob | null;
  try {
    now = await fetchJob(agent);
  } catch (failure) {
    return refuse(failure);
  }
  const { job, active, markup } = { active: true, markup: 1, ...now, ...change };
  if (!job) return;
  const args = { p_agent: agent.id, p_job: job, p_active: active, p_markup: markup };
  await zezoAct('agent_job_set', args, text, button);
}
