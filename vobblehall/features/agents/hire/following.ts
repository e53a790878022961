import type { TaskResult } from '../../../../records/agents/hire.ts';
import { openPurchases } from '../../wallet/payments/purchases.ts';
import { AG, agApi } from './state.ts';
import { type AgentTask, changeTask, saved } from './tasks.ts';

const PAUSE = 4000;

/** Whether nothing more will come of a task. */
export function isFinal({ status, chain_id }: TaskResult) {
  return status === 'refunded' || (status === 'delivered' && !chain_id);
}

/** A wallet was asked to pay for it, and the city hasn't heard yet what became of that. */
export function isOnItsWay({ ref }: AgentTask) {
  return openPurchases().some((purchase) => purchase.ref === ref && purchase.tx);
}

/** From then on its answer is what the player comes for. */
export function notePaid({ ref }: Pick<AgentTask, 'ref'>) {
  if (saved().find((task) => task.ref === ref)?.paid) return;
  changeTask(ref, { paid: true });
  AG.tab = null;
}

/**
 * Waits for the answer, as long as somebody looks at `place`. Resolves with nothing once it is clear that the task was
 * never paid for.
 */
export async function followTask(
  task: AgentTask,
  place: HTMLElement,
  tell: (status: TaskResult['status']) => void,
) {
  while (place.isConnected) {
    const result = await agApi<TaskResult>('task_sync', { ref: task.ref, view_key: task.vk }).catch(
      () => null,
    );
    if (result) {
      AG.res.set(task.ref, result);
      if (result.status !== 'new') notePaid(task);
      else if (!isOnItsWay(task)) return;
      if (!['new', 'funded', 'running', 'ready'].includes(result.status)) return result;
      tell(result.status);
    }
    await new Promise((done) => setTimeout(done, PAUSE));
  }
}
