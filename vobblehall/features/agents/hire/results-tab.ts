import type { TaskResult } from '../../../../records/agents/hire.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { isFinal } from './following.ts';
import { resultCard } from './result-card.ts';
import { AG, agApi } from './state.ts';
import { type AgentTask, changeTask, forgetTask, saved } from './tasks.ts';

const SHOWN = 12;
const PAUSE = 5000;
/** An answer stays as it is; only the adviser may be paid meanwhile. */
const LONG_PAUSE = 60_000;

export function showResults(body: HTMLElement, toAgents: () => void) {
  const tasks = saved().slice(0, SHOWN);
  if (!tasks.length) {
    const none =
      'No agent results yet. Hire a Zezo agent: its advice shows up here, with buttons to apply it.';
    body.append(el('p', 'cnone', none));
    v3Btn(body, 'Choose an agent', toAgents);
  }
  for (const task of tasks) showTask(body, task);
}

/** Keeps a card up to date until nothing more will come of its task. */
function showTask(body: HTMLElement, task: AgentTask) {
  const place = el('div');
  body.append(place);
  const fill = (result?: TaskResult) => place.replaceChildren(resultCard(task, result, look));

  async function look() {
    const before = JSON.stringify(AG.res.get(task.ref));
    const result = await agApi<TaskResult>('task', { ref: task.ref, view_key: task.vk }).catch(String);
    if (!place.isConnected) return;
    if (typeof result === 'string') {
      if (!result.includes('no_task')) return void setTimeout(lookAgain, PAUSE);
      // Nobody has ever paid for it.
      forgetTask(task.ref);
      return place.remove();
    }
    AG.res.set(task.ref, result);
    if (result.status !== 'new') changeTask(task.ref, { paid: true });
    if (JSON.stringify(result) !== before) fill(result);
    if (!isFinal(result)) setTimeout(lookAgain, result.status === 'delivered' ? LONG_PAUSE : PAUSE);
  }

  function lookAgain() {
    if (place.isConnected) void look();
  }

  const known = AG.res.get(task.ref);
  fill(known);
  if (!known || !isFinal(known)) void look();
}
