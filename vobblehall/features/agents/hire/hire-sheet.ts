import '../../../../page/look/agents/hire.css';
import { type HqAgent, REVIEW_DAYS, type TaskResult } from '../../../../records/agents/hire.ts';
import { toast } from '../../../core/message.ts';
import { GE } from '../../../core/wallet/provider.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { choiceOf, linkOut, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { DISCARD_QUESTION, isWritten, leaveDialog, showDialog } from '../../../shared/dialog.ts';
import { el } from '../../../shared/elements.ts';
import { chainName } from '../../../shared/real.ts';
import { adviserFace, statsOf } from './adviser-face.ts';
import { followTask } from './following.ts';
import { formFor } from './form.ts';
import { agentPage } from './office-tab.ts';
import { beginTask, failureMessage, payTask, requireLinkedWallet } from './paying.ts';
import { progressIn } from './progress.ts';
import { resultCard } from './result-card.ts';
import { AG, agList, findAgent, price } from './state.ts';
import type { AgentTask } from './tasks.ts';

const CLOSE_QUESTION = { title: 'Close?', text: 'Your task stays saved under My results.', yes: 'Close' };

export async function openAgent(slug: string) {
  const agent = await findAgent(slug);
  if (agent) hireSheet(agent);
  else toast('This agent is not available right now.');
}

export async function openTrader() {
  const trader = (await agList()).find(({ template }) => template === 'citytrader');
  if (trader) hireSheet(trader);
  else toast('The Zezo Trader agent is not live yet.');
}

function hireSheet(agent: HqAgent) {
  const dialog = el('dialog', 'agsheet');
  dialog.ariaLabel = `Hire ${agent.name}`;
  const status = el('div', 'agstatus');
  status.ariaLive = 'polite';
  let isBusy = false;
  const terms = termsOf(agent, async (request, button) => {
    if (isBusy) return;
    isBusy = true;
    terms.hidden = true;
    if (await hire(agent, request, status)) {
      dialog.classList.add('answered');
      terms.remove();
    }
    isBusy = false;
    terms.hidden = false;
    button.textContent = 'Try again';
  });
  // A dialog focuses its first button, which mustn't be the one that pays.
  v3Btn(dialog, '✕', () => leaveDialog(dialog), 'ghost agclose').ariaLabel = 'Close';
  dialog.append(headOf(agent), status, terms);
  showDialog(dialog, () => (isBusy ? CLOSE_QUESTION : isWritten(dialog) && DISCARD_QUESTION));
  dialog.addEventListener('close', () => refreshScreen('agenthq'));
}

function headOf(agent: HqAgent) {
  const head = el('header', 'aghead');
  const text = el('div');
  const name = agent.official ? `${agent.name} · official` : agent.name;
  text.append(el('h3', null, name), el('small', null, `${price(agent)} per task · ${statsOf(agent)}`));
  head.append(adviserFace(agent), text, el('p', null, agent.tagline));
  return head;
}

interface HireRequest {
  coin: HqAgent['accepts'][number];
  input: Record<string, string>;
}

/** The form, the choice of coin and the button that pays. */
function termsOf(agent: HqAgent, agree: (request: HireRequest, button: HTMLButtonElement) => unknown) {
  const terms = el('div', 'agterms');
  const form = formFor(agent);
  terms.append(form.element);
  let [coin = 'avax' as const] = agent.accepts;
  if (agent.accepts.length > 1) {
    const names = agent.accepts.map((each) => [each, each === 'korl' ? '$KORL' : 'AVAX'] as const);
    const choice = choiceOf('Pay with', names, coin, (chosen) => {
      coin = chosen;
    });
    terms.append(choice);
  }
  const pay = v3Btn(terms, `Pay ${price(agent)} and hire`, (button) => {
    const input = form.read();
    if (input) agree({ coin, input }, button);
  });
  disableFor(pay, !GE() && 'no_wallet_here');
  const safety = `Your payment waits in the KorlAgents contract on ${chainName()}. The agent is paid when you accept the result (or after ${REVIEW_DAYS} days). No result before the deadline: you get your money back.`;
  terms.append(el('small', null, safety));
  if (SETTINGS.agentSite) linkOut(terms, 'Open the full agent page', agentPage(`a/${agent.slug}`));
  return terms;
}

/** Returns whether there is a result to show. */
async function hire(agent: HqAgent, { coin, input }: HireRequest, status: HTMLElement) {
  const { step, fail } = progressIn(status);
  try {
    step(0, 'One moment…');
    await requireLinkedWallet(agent, (text) => step(0, text));
    const task = await beginTask(agent, coin, input);
    const failure = await payTask(task, null, step);
    if (failure) fail(`${failure} Your task is saved: you can also pay it later under My results.`);
    const result = !failure && (await followTask(task, status, (now) => step(...stepFor(now))));
    if (result) showResult(status, task, result);
    else if (!failure) fail('Nothing was paid yet.');
    return Boolean(result);
  } catch (error) {
    fail(failureMessage(error));
    return false;
  }
}

function stepFor(status: TaskResult['status']): [step: number, text: string] {
  if (status === 'new') return [2, `Waiting for ${chainName()} to confirm your payment…`];
  return [
    3,
    'Paid. The agent is working on your task (usually 1 to 2 minutes). You can close this: the result shows up under My results.',
  ];
}

function showResult(status: HTMLElement, task: AgentTask, result: TaskResult) {
  const refresh = () => showResult(status, task, AG.res.get(task.ref) ?? result);
  status.replaceChildren(resultCard(task, result, refresh));
}
