import type { AgentJob, JobAgent } from '../../../../../records/agents/work.ts';
import { ZEZO } from '../../../../map/state.ts';
import { zezoAct } from '../../../../map/sync/actions.ts';
import { coins } from '../../../../panel/coins.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { ask } from '../../../../shared/ask.ts';
import { el } from '../../../../shared/elements.ts';
import { fmtOwnWhen, pts } from '../../../../shared/format.ts';
import { figuresOf } from '../../../money/earning/figures.ts';
import { showLimits } from './limits.ts';
import { isPaused } from './state-of.ts';

export function showTrader(card: HTMLElement, agent: JobAgent, job: AgentJob) {
  showPositions(card, agent, job.trades);
  const waits = waitingText(agent, job);
  if (waits) card.append(el('p', 'gold', waits));
  showLimits(card, agent, job.cfg);
}

function waitingText(agent: JobAgent, { cfg, buys_from }: AgentJob) {
  if (!cfg?.symbols.length) return '⚠️ Set the limits below to start trading.';
  if (isPaused(agent)) return;
  const needed = cfg.keep + cfg.per_trade;
  if (ZEZO.me && ZEZO.me.balance < needed) return `It buys once you have ${coins(needed)}.`;
  if (!buys_from) return;
  return `It buys again ${fmtOwnWhen(buys_from)}. Until then, the exchange is closed or it leaves alone what it has just sold.`;
}

function showPositions(card: HTMLElement, { id, name, positions }: JobAgent, trades: number) {
  const sum = (of: 'cost' | 'value') => positions.reduce((total, position) => total + position[of], 0);
  const [cost, worth] = [sum('cost'), sum('value')];
  figuresOf(card, {
    'In stocks now': cost,
    'Worth now': worth,
    'Result now': gain(worth - cost),
    Trades: pts(trades),
  });
  if (!positions.length) return;
  const list = el('ul', 'caevents');
  for (const { s, qty, cost: paid, value } of positions) {
    const row = el('li');
    const change = value - paid;
    row.append(
      el('span', null, `📈 ${s} · ${qty.toFixed(4)} shares · cost ${coins(paid)}`),
      el('b', change < 0 ? 'dn' : 'up', gain(change)),
    );
    list.append(row);
  }
  card.append(list);
  const sell = async (button: HTMLButtonElement) => {
    if (await ask({ title: `Sell every stock ${name} bought, at today's price?`, yes: 'Sell all' }))
      await zezoAct('agent_trader_sell_all', { p_agent: id }, soldText, button);
  };
  v3Btn(card, 'Sell all now', sell, 'ghost');
}

function soldText(left: string[]) {
  return left.length ? `Sold, but for ${left.join(', ')}: try again later` : 'Sold';
}

function gain(amount: number) {
  return `${amount < 0 ? '' : '+'}${pts(amount)} ¢`;
}
