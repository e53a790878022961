import { sha256, stringToBytes } from 'viem';
import type { Coin, HireStart, HqAgent } from '../../../../records/agents/hire.ts';
import { rephrase, textOf } from '../../../core/errors.ts';
import { verified } from '../../../core/player.ts';
import { avaxChain } from '../../../core/wallet/chain.ts';
import { callOf } from '../../../core/wallet/contracts.ts';
import { isCancelled, pzWallet } from '../../../core/wallet/provider.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { payErr } from '../../../map/sync/action-errors.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { rid } from '../../../shared/device.ts';
import { el } from '../../../shared/elements.ts';
import { shortAddress } from '../../../shared/format.ts';
import { chainName } from '../../../shared/real.ts';
import { v3Link } from '../../wallet/linking.ts';
import { payOnce } from '../../wallet/payments/one-at-a-time.ts';
import { sendPayment } from '../../wallet/payments/payment-methods.ts';
import { settle } from '../../wallet/payments/settling.ts';
import { allow } from '../../wallet/transactions.ts';
import { isPaymentPending } from './following.ts';
import { HIRE_FUNCTION } from './hire-function.ts';
import { simulatePayment } from './simulate-payment.ts';
import { agApi } from './state.ts';
import { type AgentTask, saved, saveT } from './tasks.ts';

const AVAX = /^0x0*$/;

/** Creates a task with a fixed price, or reuses an unpaid one with the same input. */
export async function beginTask({ slug, name }: HqAgent, cur: Coin, input: Record<string, string>) {
  const requested = JSON.stringify([cur, input]);
  const begun = saved().find((task) => task.slug === slug && task.wanted === requested && !task.paid);
  // The device may remember a task from another city at this address, which had another escrow contract.
  if (begun && canBePaid(begun) && begun.contract === SETTINGS.hireEscrow) return begun;
  const vk = rid() + rid();
  const view_key_hash = sha256(stringToBytes(vk)).slice(2);
  const pay = await agApi<HireStart>('hire_start', { slug, cur, input, view_key_hash });
  const { ref, contract } = pay;
  const task: AgentTask = {
    ref,
    vk,
    slug,
    name,
    at: Date.now(),
    paid: false,
    contract,
    pay,
    wanted: requested,
  };
  saveT(task);
  return task;
}

function isPaidIn({ pay }: AgentTask): Coin {
  return AVAX.test(pay.quote.token) ? 'avax' : 'korl';
}

export function amountOf(task: AgentTask) {
  const amount = Number(task.pay.quote.amount).toLocaleString('en-US', { maximumFractionDigits: 4 });
  return `${amount} ${isPaidIn(task) === 'korl' ? '$KORL' : 'AVAX'}`;
}

/** The last hour before the deadline is left for the agent's work. */
export function canBePaid({ pay }: AgentTask) {
  return cityNow() / 1000 < pay.deliver_by - 3600;
}

/** The same for all tasks of an agent, so that the player is warned if the wallet may still pay for an earlier one. */
function purchaseKeyOf({ slug }: AgentTask) {
  return `agent ${slug}`;
}

/**
 * Pays for a task, unless a payment is on its way, and reports each step to `tell`. Returns an error message if nothing
 * was paid.
 */
export async function payTask(
  task: AgentTask,
  button: HTMLButtonElement | null,
  tell: (step: number, text: string) => void,
) {
  if (isPaymentPending(task)) return;
  let failure: string | undefined;
  await payOnce(purchaseKeyOf(task), `Hire ${task.name}`, button, async (say, stopped) => {
    const show = (step: number) => (text: string) => {
      say(text);
      tell(step, text);
    };
    try {
      return await pay(task, show, stopped);
    } catch (error) {
      failure = failureMessage(error);
      return null;
    }
  });
  return failure;
}

async function pay(task: AgentTask, show: (step: number) => (text: string) => void, stopped: AbortSignal) {
  const { ref, contract, name, pay: terms } = task;
  const { agent_id, ref16, spec, deliver_by, quote } = terms;
  const wei = BigInt(quote.wei);
  const isKorl = isPaidIn(task) === 'korl';
  show(1)('Connect your wallet…');
  const from = await pzWallet();
  stopped.throwIfAborted();
  await avaxChain();
  if (isKorl)
    await allow(from, contract, wei, () => {
      stopped.throwIfAborted();
      show(1)(`Step 1 of 2: allow the payment of ${amountOf(task)} in your wallet.`);
    });
  const args = [BigInt(agent_id), ref16, spec, BigInt(deliver_by), quote.token, wei] as const;
  const data = await callOf('hireEscrow', 'hire', ...args);
  const transaction = { from, to: contract, data, ...(!isKorl && { value: `0x${wei.toString(16)}` }) };
  await simulatePayment(transaction);
  show(1)(`Confirm the payment of ${amountOf(task)} in your wallet.`);
  const purchase = {
    ...{
      ref,
      thing: purchaseKeyOf(task),
      label: `Hire ${name}`,
      buyer: myKey(),
      at: Date.now(),
      door: HIRE_FUNCTION,
    },
    success: `🤖 ${name} is at work for you.`,
  };
  return settle(
    purchase,
    () => sendPayment(transaction, { label: `Hire ${name}`, stopped }),
    show(2),
    `Payment sent. Waiting for ${chainName()}…`,
  );
}

/** Some agents read the player's balance. They may only do so if the linked wallet pays. */
export async function requireLinkedWallet({ looks_inside, name }: HqAgent, tell: (text: string) => void) {
  if (!looks_inside || !verified()) return;
  if (!ZEZO.me?.wallet) {
    tell(`${name} looks into your purse, too: sign that this wallet is yours.`);
    const line = el('span');
    await v3Link(null, line);
    if (!ZEZO.me?.wallet) throw new Error(line.textContent ?? '');
  }
  const linked = ZEZO.me?.wallet ?? '';
  if ((await pzWallet()) === linked) return;
  throw new Error(
    `Pay from your linked wallet ${shortAddress(linked)}: only then may ${name} look into your purse.`,
  );
}

export function failureMessage(error: unknown) {
  if (isCancelled(error)) return 'You cancelled in your wallet.';
  const text = textOf(error);
  // Shows complete sentences as they are, and translates error codes.
  return rephrase(error) ?? (/^[A-Z].* /.test(text) ? text.slice(0, 160) : payErr(error));
}
