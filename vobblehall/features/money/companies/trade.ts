import { type CityCompany, costOf, refundOf, whyNotBuyShares } from '../../../../records/money/companies.ts';
import { rpc } from '../../../core/backend.ts';
import type { Answer } from '../../../core/procedures.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { numberIn, numberInput, reportInvalidNumber } from '../../../shared/number-input.ts';
import { confirmPayment } from '../../land/new-land/paying.ts';

export const COS = cachedAnswer('shares', () => rpc('empire_companies_info'), { withCity: true });

const SUGGESTED = 10;

/** The typed number of shares, by company. */
const typed = new Map<string, string>();

export function showTrade(box: HTMLElement, company: CityCompany) {
  const row = el('div', 'crow ctrade');
  const label = el('label', 'cfield');
  const field = numberInput(typed.get(company.code) ?? SUGGESTED, (text) => typed.set(company.code, text));
  field.ariaLabel = `Shares of ${company.name}`;
  label.append(field);
  row.append(label);
  const trade = (deal: typeof buy) => (button: HTMLButtonElement) => {
    if (!reportInvalidNumber(field)) return deal(company, numberIn(field), button);
  };
  v3Btn(row, 'Buy', trade(buy));
  if (company.mine) v3Btn(row, 'Sell', trade(sell), 'ghost');
  box.append(row);
}

function sharesOf(count: number, { name }: CityCompany) {
  return `${count} ${count === 1 ? 'share' : 'shares'} of ${name}`;
}

async function buy(company: CityCompany, count: number, button: HTMLButtonElement) {
  const { code, first, sold, shares } = company;
  const p_price = costOf(first, count, sold, shares);
  const refusal = whyNotBuyShares(company, count);
  if (refusal) return refuse(refusal);
  const title = `Buy ${sharesOf(count, company)} for about ${coins(p_price)}?`;
  if (!(await confirmPayment(p_price, { title, yes: 'Buy' }))) return;
  const message = ({ n, list }: Answer<'empire_co_buy'>) =>
    traded(code, list, `📈 You own ${sharesOf(n, company)}`);
  if (!(await zezoAct('empire_co_buy', { p_code: code, p_n: count, p_price }, message, button)))
    await COS.read();
}

async function sell(company: CityCompany, requested: number, button: HTMLButtonElement) {
  const { code, first, sold, shares, mine } = company;
  const count = Math.min(mine, requested);
  const p_price = refundOf(first, count, sold, shares);
  const title = `Sell ${sharesOf(count, company)} back to the city for about ${coins(p_price)}?`;
  if (!(await ask({ title, yes: 'Sell' }))) return;
  const message = (sale: Answer<'empire_co_sell'>) => traded(code, sale.list, `💵 +${coins(sale.back)}`);
  if (!(await zezoAct('empire_co_sell', { p_code: code, p_n: count, p_price }, message, button)))
    await COS.read();
}

function traded(code: string, list: CityCompany[], message: string) {
  typed.delete(code);
  // Scrolls to the company, as its new price may have moved it in the list.
  ZEZO.coFocus = code;
  COS.set(list);
  return message;
}
