import '../../../../page/look/agents/hire.css';
import '../../../../page/look/agents/steps.css';
import type { Coin, HqAgent, TaskResult } from '../../../../records/agents/hire.ts';
import { toast } from '../../../core/message.ts';
import { GE } from '../../../core/wallet/provider.ts';
import { choiceOf, linkOut, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { ask } from '../../../shared/ask.ts';
import { showDialog } from '../../../shared/dialog.ts';
import { el } from '../../../shared/elements.ts';
import { adviserFace, recordOf } from './adviser-face.ts';
import { followTask } from './following.ts';
import { formFor } from './form.ts';
import { agentPage } from './office-tab.ts';
import { beginTask, canBePaid, linkFirst, payTask, whatFailed } from './paying.ts';
import { resultCard } from './result-card.ts';
import { AG, agList, price } from './state.ts';
import type { AgentTask } from './tasks.ts';

const STEPS = [
  'Prepare the task',
  'Confirm in your wallet',
  'Wait for Avalanche',
  'The agent works on it',
  'Your answer',
];
const NO_WALLET = 'Open Korl Zezo in your wallet app (MetaMask, Core, Rabby, KORL Wallet) to hire an agent.';

export async function openAgent(slug: string) {
  const agent = (await agList()).find((each) => each.slug === slug);
  if (agent) hireSheet(agent);
  else toast('This agent is not available right now.');
}

/** Whoever writes rules for trading agents. */
export async function openTrader() {
  const trader = (await agList()).find(({ template }) => template === 'citytrader');
  if (trader) hireSheet(trader);
  else toast('The Zezo Trader agent is not live yet.');
}

function hireSheet(agent: HqAgent) {
  const sheet = el('dialog', 'agsheet');
  sheet.ariaLabel = `Hire ${agent.name}`;
  let isBusy = false;
  let coin = agent.accepts[0] ?? ('avax' as Coin);
  let begun: { task: AgentTask; wanted: string } | undefined;

  const form = formFor(agent);
  const status = el('div', 'agstatus');
  status.ariaLive = 'polite';
  const terms = el('div', 'agterms');
  terms.append(form.element);
  if (agent.accepts.length > 1) {
    const names = agent.accepts.map((each) => [each, each === 'korl' ? '$KORL' : 'AVAX'] as const);
    const choice = choiceOf('Pay with', names, coin, (chosen) => {
      coin = chosen;
    });
    terms.append(choice);
  }
  const label = `Pay ${price(agent)} and hire`;
  const button = v3Btn(terms, label, hire);
  const safety =
    'Your payment waits in a contract on Avalanche. The agent is paid when you accept the answer, or after three days. No answer within a day: you get your money back.';
  terms.append(el('small', null, safety));
  sheet.append(headOf(agent), status, terms);
  if (SETTINGS.agentSite) linkOut(terms, 'Open the full agent page', agentPage(`a/${agent.slug}`));
  showDialog(sheet);
  sheet.querySelector<HTMLElement>('input, textarea, select')?.focus();

  const leave = async () => {
    const question = { title: 'Close?', text: 'Your task stays saved under My results.', yes: 'Close' };
    if (!isBusy || (await ask(question))) sheet.close();
  };
  sheet.onclick = ({ target }) => {
    if (target === sheet) void leave();
  };
  sheet.oncancel = (event) => {
    event.preventDefault();
    void leave();
  };
  sheet.addEventListener('close', () => refreshScreen('agenthq'));
  const close = v3Btn(sheet, '✕', leave, 'ghost agclose');
  close.ariaLabel = 'Close';

  function step(index: number, text: string) {
    const list = el('ol', 'cxsteps');
    for (const [place, name] of STEPS.entries())
      list.append(el('li', place < index ? 'done' : place === index ? 'on' : null, name));
    status.replaceChildren(el('p', null, text), list);
  }

  function failed(text: string) {
    status.replaceChildren(el('p', 'dn', text));
    button.textContent = 'Try again';
  }

  async function hire() {
    const answers = form.read();
    if (isBusy || !answers) return;
    if (!GE()) return toast(NO_WALLET);
    isBusy = true;
    terms.hidden = true;
    try {
      step(0, 'One moment…');
      await linkFirst(agent, (text) => step(0, text));
      const task = await taskFor(answers);
      const failure = await payTask(task, null, step);
      if (failure) failed(`${failure} Your task is saved: you can also pay it later under My results.`);
      else await follow(task);
    } catch (error) {
      failed(whatFailed(error));
    } finally {
      isBusy = false;
      terms.hidden = false;
    }
  }

  /** Whoever tries again goes on with the same task, and never pays for a second one. */
  async function taskFor(answers: Record<string, string>) {
    const wanted = JSON.stringify([coin, answers]);
    if (begun?.wanted !== wanted || !canBePaid(begun.task))
      begun = { wanted, task: await beginTask(agent, coin, answers) };
    return begun.task;
  }

  async function follow(task: AgentTask) {
    const result = await followTask(task, sheet, (now) =>
      now === 'new'
        ? step(2, 'Waiting for Avalanche to confirm your payment…')
        : step(3, 'Paid. The agent studies your map. You can close this: the answer comes under My results.'),
    );
    if (result) showResult(task, result);
    else if (sheet.isConnected) failed('Nothing was paid yet.');
  }

  function showResult(task: AgentTask, result: TaskResult) {
    sheet.classList.add('answered');
    terms.remove();
    const look = () => showResult(task, AG.res.get(task.ref) ?? result);
    status.replaceChildren(resultCard(task, result, look));
  }
}

function headOf(agent: HqAgent) {
  const head = el('header', 'aghead');
  const words = el('div');
  const record = agent.done ? ` · ${recordOf(agent)}` : '';
  words.append(el('h3', null, agent.name), el('small', null, `${price(agent)} per task${record}`));
  head.append(adviserFace(agent), words, el('p', null, agent.tagline));
  return head;
}
