import type { TaskResult } from '../../../../records/agents/hire.ts';
import { openPurchases } from '../../wallet/payments/purchases.ts';
import { AG, agApi } from './state.ts';
import { type AgentTask, changeTask, saved } from './tasks.ts';

const POLL_INTERVAL_MS = 4000;

/** Whether a task won't change any more. */
export function isFinal({ status, chain_id }: TaskResult) {
  return status === 'refunded' || (status === 'delivered' && !chain_id);
}

/** Whether the payment was sent, but isn't confirmed yet. */
export function isPaymentPending({ ref }: AgentTask) {
  return openPurchases().some((purchase) => purchase.ref === ref && purchase.tx);
}

/** Marks a task as paid. Resets the tab, so that the screen opens with the results. */
export function markPaid({ ref }: Pick<AgentTask, 'ref'>) {
  if (saved().find((task) => task.ref === ref)?.paid) return;
  changeTask(ref, { paid: true });
  AG.tab = null;
}

/**
 * Polls until the task has a result, while `container` is on the page. Returns undefined if the task was never paid for.
 */
export async function followTask(
  task: AgentTask,
  container: HTMLElement,
  tell: (status: TaskResult['status']) => void,
) {
  while (container.isConnected) {
    const result = await agApi<TaskResult>('task_sync', { ref: task.ref, view_key: task.vk }).catch(
      () => null,
    );
    if (result) {
      AG.res.set(task.ref, result);
      if (result.status !== 'new') markPaid(task);
      else if (!isPaymentPending(task)) return;
      if (!['new', 'funded', 'running', 'ready'].includes(result.status)) return result;
      tell(result.status);
    }
    await new Promise((done) => setTimeout(done, POLL_INTERVAL_MS));
  }
}
