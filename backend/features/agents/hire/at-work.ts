/** Lets paid advisers answer, and settles their payments with the escrow contract. */

import { encodeFunctionData } from 'viem';
import { HireEscrowAbi } from '../../../../contracts/abi.ts';
import { DAY } from '../../../../records/time.ts';
import { logError } from '../../../database/unavailable.ts';
import { type Call, type Chain, everyWithContext, type ServerContext } from '../../../define.ts';
import { sendToEscrow } from './escrow.ts';
import { questionFor } from './question.ts';
import { writeAnswer } from './write-answer.ts';

/** Unpaid tasks are deleted after this time. */
const UNPAID_TASK_TTL_MS = 2 * DAY;

interface DueStep {
  task: number;
  ref: string;
  next: 'answer' | 'deliver' | 'refund' | 'accept';
}

const busy = new WeakMap<Chain, Promise<void>>();

export const hiredAdvisers = everyWithContext(10, async (context) => {
  await processPayments(context);
  await context.atomic((call) => {
    const before = new Date(call.now.getTime() - UNPAID_TASK_TTL_MS);
    return call.all`delete from adviser_tasks where made_at < ${before}
      and not exists (select from adviser_payments where ref = adviser_tasks.ref)`;
  });
});

/** Processes all due payments. Concurrent callers share one run. */
export function processPayments(context: ServerContext) {
  const { chain, settings } = context;
  if (!settings.hireEscrow || !chain.hires) return;
  const running = busy.get(chain) ?? work(context).finally(() => busy.delete(chain));
  busy.set(chain, running);
  return running;
}

async function work(context: ServerContext) {
  const { atomic, chain } = context;
  const isDue = await atomic(
    (call) =>
      call.one`select from adviser_payments where closed_at is null and try_at <= ${call.now} limit 1`,
  );
  if (!isDue) return;
  // A killed server may have sent transactions that the city hasn't read yet.
  await chain.catchUp();
  for (;;) {
    const due = await atomic(nextDue);
    if (!due) return;
    await processPayment(context, due).catch((error) =>
      logError(`Task ${due.task} of an adviser failed, will retry:`, error),
    );
  }
}

/** Picks the payment that has waited longest. Backs off with each attempt, so that a failing one can't block others. */
function nextDue(call: Call) {
  return call.one<DueStep>`update adviser_payments
    set tries = tries + 1, try_at = ${call.now}::timestamptz + least(power(2, least(tries, 11)), 1440) * interval '1 minute'
    from (
      select task, case
          when delivered_at is not null then 'accept'
          when outcome <> 'hired' or adviser_payments.deliver_by < ${call.now} then 'refund'
          when answer is null then 'answer'
          else 'deliver'
        end as next
      from adviser_payments left join adviser_tasks using (ref)
      where closed_at is null and try_at <= ${call.now} order by try_at, task limit 1
    ) due
    where adviser_payments.task = due.task
    returning adviser_payments.task, ref, next`;
}

async function processPayment(context: ServerContext, due: DueStep) {
  const { atomic, chain } = context;
  if (due.next === 'answer') {
    const answer = await writeAnswer(await atomic((call) => questionFor(call, due.ref)));
    await atomic((call) => call.all`update adviser_tasks set answer = ${answer} where ref = ${due.ref}`);
  }
  const functionName = due.next === 'answer' ? 'deliver' : due.next;
  const data = encodeFunctionData({ abi: HireEscrowAbi, functionName, args: [BigInt(due.task)] });
  const sent = await sendToEscrow(chain, data);
  if (sent) await chain.processTransaction(sent);
}
