/** Events of the escrow contract: payments for advisers, deliveries and refunds. */
import type { Hex } from 'viem';
import { HireEscrowAbi } from '../../../../contracts/abi.ts';
import { REVIEW_DAYS } from '../../../../records/agents/hire.ts';
import { DAY, MINUTE } from '../../../../records/time.ts';
import type { PayClaim } from '../../../../records/wallet/payments.ts';
import { inform } from '../../../city/players/notices.ts';
import { type Call, edge, measure, need, optional, type ServerContext, text } from '../../../define.ts';
import { onChain } from '../../../on-chain.ts';
import { numberOf } from './advisers.ts';

/** Caps deadlines, in Unix seconds. Clients can send any number. */
const MAX_DEADLINE = 4e9;
/** How long clients can review an answer before the adviser is paid. */
const REVIEW_TIME_MS = REVIEW_DAYS * DAY;

/** The subject of notices about a task. */
export function aboutTask(ref: string) {
  return `adviser task ${ref}`;
}

interface Payment {
  task: number;
  ref: string;
  client: string;
  agent: bigint;
  token: string;
  amount: bigint;
  deliver_by: Date;
}

/** Checks the payment against the task, as the escrow contract accepts any amount for any adviser. */
export const adviserHired = onChain(
  'hireEscrow',
  HireEscrowAbi,
  'Hired',
  async ({ args }, { chain, settings }) => {
    const { task, ref, client, agent, token, amount } = args;
    const [, , , , deliverBy] = await chain.client.readContract({
      address: settings.hireEscrow as Hex,
      abi: HireEscrowAbi,
      functionName: 'tasks',
      args: [task],
    });
    const paid: Payment = {
      task: Number(task),
      ref: ref.slice(2).toLowerCase(),
      client: client.toLowerCase(),
      agent,
      token: token.toLowerCase(),
      amount,
      deliver_by: new Date(1000 * Math.min(Number(deliverBy), MAX_DEADLINE)),
    };
    return (call, refusal) => count(call, paid, refusal);
  },
);

interface Order {
  adviser: string;
  player: string;
  token: string;
  wei: string;
}

async function count(call: Call, paid: Payment, refusal?: string) {
  const order = await call.one<Order>`select adviser, player, token, wei::text from adviser_tasks
    where ref = ${paid.ref}`;
  if (!refusal) {
    need(order, 'no_task');
    need(numberOf({ slug: order.adviser }) === paid.agent, 'other_adviser');
    need(order.token === paid.token, 'other_coin');
    need(paid.amount >= BigInt(order.wei), 'task_underpaid');
  }
  const { task, ref, client, deliver_by } = paid;
  const payer = await call.one<{ player: string }>`select player from wallets where address = ${client}`;
  const outcome = refusal ?? 'hired';
  const player = payer?.player ?? order?.player ?? null;
  // Payments without a valid task are refunded after the deadline. The chain's clock may run behind.
  const try_at = refusal ? new Date(deliver_by.getTime() + MINUTE) : call.now;
  const times = { at: call.now, try_at, tries: 0, deliver_by };
  await call.insert('adviser_payments', [{ task, ref, client, player, outcome, ...times }]);
  return outcome;
}

/** From now on, the client can read the answer, and has three days to review it. */
export const adviceDelivered = onChain(
  'hireEscrow',
  HireEscrowAbi,
  'Delivered',
  ({ args }) =>
    async (call) => {
      const reviewEnds = new Date(call.now.getTime() + REVIEW_TIME_MS + MINUTE);
      const payment = await call.one<{ player: string; ref: string; name: string }>`update adviser_payments
        set delivered_at = ${call.now}, tries = 0, try_at = ${reviewEnds}
        from adviser_tasks left join advisers on slug = adviser
        where task = ${String(args.task)}::bigint and adviser_tasks.ref = adviser_payments.ref
        returning adviser_payments.player, adviser_payments.ref, coalesce(name, 'Your adviser') as name`;
      if (!payment) throw new Error(`Nobody has paid for task ${args.task} yet`);
      const { player, ref, name } = payment;
      const text = `🤖 ${name} has answered. Look under My results.`;
      await inform(call, [player], { about: aboutTask(ref), text, screen: 'agenthq' });
      return 'delivered';
    },
);

/** The contract has paid the adviser or refunded the client. */
export const hireClosed = onChain('hireEscrow', HireEscrowAbi, 'Closed', ({ args }) => async (call) => {
  const payment = await call.one<{ player: string | null; ref: string; delivered_at: Date | null }>`
    update adviser_payments set closed_at = ${call.now} where task = ${String(args.task)}::bigint
    returning player, ref, delivered_at`;
  if (!payment) throw new Error(`Nobody has paid for task ${args.task} yet`);
  const { player, ref, delivered_at } = payment;
  if (delivered_at) return 'paid';
  const text = '🤖 What you paid for an adviser is back in your wallet: there was no answer in time.';
  if (player) await inform(call, [player], { about: aboutTask(ref), text, screen: 'agenthq' });
  return 'refunded';
});

/** Returns the result of a payment, by its transaction or the task's reference. Only the chain decides it. */
export const bookHire = edge(
  { tx: optional(text), ref: optional(text) },
  async (context, { tx, ref }): Promise<PayClaim> => {
    const { chain } = context;
    const hash = tx && /^0x[\da-f]{64}$/i.test(tx) ? (tx as Hex) : null;
    const result = hash ? await chain.processTransaction(hash) : 'pending';
    let outcome = (result instanceof Map && result.get('adviserHired')) || (await outcomeOf(context, ref));
    if (!outcome && ref) {
      // The wallet may have replaced the transaction without telling the page.
      await chain.catchUp();
      outcome = await outcomeOf(context, ref);
    }
    if (outcome) return outcome === 'hired' ? { ok: true } : { error: outcome };
    return { error: result instanceof Map ? 'no_hire_event' : result };
  },
);

async function outcomeOf({ atomic }: ServerContext, ref: string | null) {
  const payment = await atomic(
    (call) => call.one<{ outcome: string }>`select outcome from adviser_payments where ref = ${ref}`,
  );
  return payment?.outcome;
}

export const advisersHired = measure({
  stateEvents: ['hireAgent'],
  // Payments with an impossible deadline are refunded, so only answered tasks count.
  readProgress: (call, me, { since }) => call.one`select count(*) as "hireAgent" from adviser_payments
    where player = ${me.id} and delivered_at is not null
      and (at at time zone 'Europe/Amsterdam')::date >= ${since}::date`,
});
