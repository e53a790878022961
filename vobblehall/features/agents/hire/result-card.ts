import { HOUR } from '../../../../records/time.ts';
import '../../../../page/look/agents/hire.css';
import type { TaskResult } from '../../../../records/agents/hire.ts';
import { exchangeRules, type TradingRule } from '../../../../records/agents/zezo-exchange.ts';
import { CLAN_LETTERS } from '../../../../records/clans/clan.ts';
import { once } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { sfx } from '../../../core/sounds.ts';
import { avaxChain } from '../../../core/wallet/chain.ts';
import { callOf } from '../../../core/wallet/contracts.ts';
import { pzWallet } from '../../../core/wallet/provider.ts';
import { cgGo } from '../../../map/showing.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { linkOut, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { fmtDate, fmtOwnWhen } from '../../../shared/format.ts';
import { sendUntil } from '../../wallet/transactions.ts';
import { XC } from '../zezo-exchange/state.ts';
import { block, jblock, readableText } from './advice.ts';
import { isPaymentPending } from './following.ts';
import { showMoves } from './moves.ts';
import { agentPage } from './office-tab.ts';
import { amountOf, canBePaid, failureMessage, payTask } from './paying.ts';
import { AG, agApi } from './state.ts';
import { type AgentTask, changeTask } from './tasks.ts';

/** Shows the status or the result of a task. `reload` refreshes it after a payment. */
export function resultCard(task: AgentTask, result: TaskResult | undefined, reload: () => unknown) {
  const box = el('section', 'cbox agresult');
  const title = el('h4', null, task.name);
  title.append(el('small', null, fmtDate(new Date(task.at).toISOString())));
  box.append(title);
  if (!result) box.append(el('p', null, 'Loading…'));
  else if (result.result) showAnswer(box, task, result.result);
  else showStatus(box, task, result, reload);
  if (result?.chain_id) showThanks(box, task, result.chain_id);
  if (SETTINGS.agentSite)
    linkOut(box, result?.result ? 'Full result' : 'Open task', agentPage(`t/${task.ref}`));
  return box;
}

function showStatus(box: HTMLElement, task: AgentTask, { status, error }: TaskResult, reload: () => unknown) {
  const say = (text: string, classes?: string) => box.append(el('p', classes, text));
  if (status === 'refunded') return say('Refunded.');
  if (status === 'failed') return say(error ? cErr(error) : 'This task failed.', 'dn');
  if (status === 'ready') return say('Almost there…', 'agbusy');
  if (status !== 'new') return say('Paid. The agent is working on it.', 'agbusy');
  if (isPaymentPending(task)) return say('Your payment is on its way.', 'agbusy');
  if (!canBePaid(task)) return say('Never paid, and the price has run out.');
  say(
    `Not paid yet. The price holds until ${fmtOwnWhen(new Date(1000 * task.pay.deliver_by - HOUR).toISOString())}.`,
  );
  v3Btn(box, `Pay ${amountOf(task)}`, async (button) => {
    const failure = await payTask(task, button, () => {});
    if (failure) toast(failure);
    await reload();
  });
}

function showAnswer(box: HTMLElement, task: AgentTask, text: string) {
  changeTask(task.ref, { seen: true });
  for (const part of readableText(text).split(/\n{2,}/)) box.append(el('p', 'agtext', part));
  showMoves(box, text, task, (count) => countFollowedAdvice(task, count));
  const plan = block(text, 'clan');
  if (plan) v3Btn(box, 'Post the plan on my clan wall', () => post(task, plan), 'ghost');
  const rules = rulesIn(text);
  if (rules.length)
    v3Btn(box, 'Use these rules for my trading agent', (button) => {
      button.closest('dialog')?.close();
      openTradingRules(rules);
      countFollowedAdvice(task, 1);
    });
}

/** Counts followed advice in the agent's record. */
function countFollowedAdvice({ ref }: AgentTask, count: number) {
  once('empire_agent_applied', { p_ref: ref, p_n: count }).catch(() => {});
}

async function post(task: AgentTask, plan: string) {
  try {
    await once('clan_post', { p_body: plan.replace(/\s+/g, ' ').slice(0, CLAN_LETTERS.post) });
    toast('Posted on your clan wall');
    countFollowedAdvice(task, 1);
  } catch (error) {
    refuse(error);
  }
}

function rulesIn(text: string): TradingRule[] {
  const listed = (jblock(text, 'strategy') ?? []).slice(0, exchangeRules.rules);
  return listed.map(({ code, buy_below, sell_above, max_shares }) => ({
    code: String(code ?? '').toUpperCase(),
    buy_below: Number(buy_below) || null,
    sell_above: Number(sell_above) || null,
    max_shares: Number(max_shares) || 0,
  }));
}

function openTradingRules(rules: TradingRule[]) {
  XC.draft = rules;
  XC.agent = null;
  XC.tab = 'agent';
  cgGo('exchange');
}

function showThanks(box: HTMLElement, task: AgentTask, number: string) {
  const label = 'Accept and pay the agent';
  const hint = el('small', null, 'After three days it is paid by itself.');
  v3Btn(
    box,
    label,
    async (button) => {
      button.disabled = true;
      try {
        await accept(task, number);
        toast('Thanks! The agent is paid.');
        sfx('cash');
        button.textContent = 'Accepted';
        hint.remove();
      } catch (error) {
        button.disabled = false;
        toast(failureMessage(error));
      }
    },
    'ghost',
  );
  box.append(hint);
}

async function accept({ ref, vk, contract }: AgentTask, number: string) {
  const from = await pzWallet();
  await avaxChain();
  const data = await callOf('hireEscrow', 'accept', BigInt(number));
  const isPaid = async () => !(await agApi<TaskResult>('task_sync', { ref, view_key: vk })).chain_id;
  await sendUntil({ from, to: contract, data }, isPaid);
  const { chain_id: _, ...paid } = AG.res.get(ref) as TaskResult;
  AG.res.set(ref, paid);
}
