import { type AgentJob, type JobAgent, MARKUPS } from '../../../../../records/agents/work.ts';
import { zezoAct } from '../../../../map/sync/actions.ts';
import { coins } from '../../../../panel/coins.ts';
import { disableFor } from '../../../../panel/disabled-button.ts';
import { choiceOf, v3Btn } from '../../../../panel/kit.ts';
import { ask } from '../../../../shared/ask.ts';
import { el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';
import { whyNotPay } from '../../../land/new-land/paying.ts';
import { figuresOf } from '../../../money/earning/figures.ts';
import { stockLine } from '../events.ts';
import { changeJob } from './change-job.ts';

const AMOUNTS = [1000, 5000, 20_000];
const PRICES = { 0.9: 'Cheap · sells fast', 1: 'Normal', 1.2: 'Premium · sells slower' };

export function showMaker(card: HTMLElement, agent: JobAgent, job: AgentJob) {
  const stock = stockLine(job.stock);
  figuresOf(card, {
    'Working money': job.cash,
    'Earned for you': job.earned,
    Sold: pts(job.sold),
    Made: pts(job.made),
  });
  card.append(el('small', null, stock ? `In stock: ${stock}` : 'Nothing in stock yet.'));
  if (job.cash < 1) {
    const warning = `⚠️ Give ${agent.name} working money to start. It pays for stock; profit above it comes back to you every hour.`;
    card.append(el('p', 'gold', warning));
  }
  giveMoney(card, agent);
  if (job.cash >= 1)
    v3Btn(card, 'Take money back', (button) => takeBack(agent, Math.floor(job.cash), button), 'ghost');
  choosePrice(card, agent, job);
}

function giveMoney(card: HTMLElement, { id, name }: JobAgent) {
  const row = el('div', 'crow');
  for (const amount of AMOUNTS) {
    const give = (button: HTMLButtonElement) =>
      zezoAct(
        'agent_job_fund',
        { p_agent: id, p_amount: amount },
        `${coins(amount)} given to ${name}`,
        button,
      );
    disableFor(v3Btn(row, `+ ${coins(amount)}`, give, 'ghost'), whyNotPay(amount));
  }
  card.append(row);
}

async function takeBack({ id, name }: JobAgent, amount: number, button: HTMLButtonElement) {
  const question = {
    title: `Take ${coins(amount)} back from ${name}?`,
    text: 'It stops buying stock.',
    yes: 'Take it back',
  };
  if (await ask(question))
    await zezoAct('agent_job_fund', { p_agent: id, p_amount: -amount }, 'Money back', button);
}

function choosePrice(card: HTMLElement, agent: JobAgent, { markup }: AgentJob) {
  const now = MARKUPS.find((each) => Math.abs(each - markup) <= 0.01) ?? 1;
  const set = (chosen: number) => changeJob(agent, { markup: chosen }, 'Price set');
  const field = el('div', 'cfield');
  const choices = MARKUPS.map((each) => [each, PRICES[each]] as const);
  field.append(el('span', null, 'Price'), choiceOf('Price', choices, now, set));
  card.append(field);
}
