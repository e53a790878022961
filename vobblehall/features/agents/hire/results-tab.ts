import type { TaskResult } from '../../../../records/agents/hire.ts';
import { folded } from '../../../panel/folded.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { isFinal, isPaymentPending } from './following.ts';
import { resultCard } from './result-card.ts';
import { AG, agApi } from './state.ts';
import { type AgentTask, changeTask, forgetTask, saved } from './tasks.ts';

const MAX_SHOWN = 12;
const POLL_INTERVAL_MS = 5000;
/** For tasks that hardly change: unpaid ones, and delivered ones whose agent isn't paid yet. */
const IDLE_POLL_INTERVAL_MS = 60_000;

export function showResults(body: HTMLElement, toAgents: () => void) {
  const all = saved();
  if (!all.length) {
    const none =
      'No agent results yet. Hire a Zezo agent: its advice shows up here, with buttons to apply it.';
    body.append(el('p', 'cnone', none));
    v3Btn(body, 'Choose an agent', toAgents);
  }
  for (const task of all.slice(0, MAX_SHOWN)) showTask(body, task);
  const older = all.slice(MAX_SHOWN);
  if (older.length)
    folded(body, 'agent results', `Older results (${older.length})`, (part) => {
      for (const task of older) showTask(part, task);
    });
  // The server only stores a hash of the key.
  body.append(el('p', 'cnote', 'Only the device that asked an agent can open its answer.'));
}

/** Refreshes the card until the task is final. */
function showTask(body: HTMLElement, task: AgentTask) {
  const container = el('div');
  body.append(container);
  let next: ReturnType<typeof setTimeout>;
  const fill = (result?: TaskResult) => container.replaceChildren(resultCard(task, result, reload));

  async function reload() {
    clearTimeout(next);
    const before = JSON.stringify(AG.res.get(task.ref));
    const result = await agApi<TaskResult>('task', { ref: task.ref, view_key: task.vk }).catch(String);
    if (!container.isConnected) return;
    if (typeof result === 'string') {
      if (!result.includes('no_task')) return scheduleReload(POLL_INTERVAL_MS);
      // The server has deleted the task, as it was never paid for.
      forgetTask(task.ref);
      return container.remove();
    }
    AG.res.set(task.ref, result);
    if (result.status !== 'new') changeTask(task.ref, { paid: true });
    if (JSON.stringify(result) !== before) fill(result);
    const isCalm = result.status === 'delivered' || (result.status === 'new' && !isPaymentPending(task));
    if (!isFinal(result)) scheduleReload(isCalm ? IDLE_POLL_INTERVAL_MS : POLL_INTERVAL_MS);
  }

  function scheduleReload(pause: number) {
    clearTimeout(next);
    next = setTimeout(() => {
      if (!container.isConnected) return;
      if (document.hidden) scheduleReload(POLL_INTERVAL_MS);
      else void reload();
    }, pause);
  }

  const cached = AG.res.get(task.ref);
  fill(cached);
  if (!cached || !isFinal(cached)) void reload();
}
