import type { NetAgent } from '../../../../../records/agents/network.ts';
import type { ExchangeCompany } from '../../../../../records/agents/zezo-exchange.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { numberField } from '../../zezo-exchange/fields.ts';
import { fx } from '../../zezo-exchange/figures.ts';
import { writeRules } from '../../zezo-exchange/rules.ts';
import type { Draft } from './draft.ts';

export function showTrading(
  box: HTMLElement,
  { status, role }: NetAgent,
  draft: Draft,
  companies: ExchangeCompany[],
) {
  const about = 'Buy at or below a price, sell at or above a price, up to max shares, within the budget.';
  const prices = companies.map(({ code, ask, last }) => `${code} ${fx(ask ?? last)}`);
  box.append(el('p', null, about), el('small', null, `Now: ${prices.join(' · ')}`));
  const codes = companies.map(({ code }) => code);
  if (status === 'new' && !draft.rules.length)
    draft.rules.push({ code: codes[0] ?? '', buy_below: null, sell_above: null, max_shares: 10 });
  writeRules(box, draft.rules, codes, () => refreshScreen('network'));
  const budget =
    role === 'tycoon'
      ? 'Budget: the most $KORL this agent may spend on shares'
      : 'Budget: the most $KORL this agent may spend in total';
  numberField(box, budget, draft.budget, {
    empty: 0,
    least: 0,
    parts: true,
    write: (text) => {
      draft.budget = text;
    },
  });
}

export function tradingSummary({ trading, holdings }: NetAgent) {
  const lots = Object.entries(holdings).map(([code, count]) => `${count} ${code}`);
  return `Spent ${fx(trading.spent)} $KORL · holds ${lots.join(', ') || 'no shares'}`;
}
