import type { ExchangeCompany } from '../../../../records/agents/zezo-exchange.ts';
import { el } from '../../../shared/elements.ts';
import { priceLine } from '../../money/stock-exchange/price-line.ts';

/** An amount of $KORL: whole from a thousand on, three digits that matter below one. */
export function fx(korl: number | null | undefined) {
  if (korl === null || korl === undefined || !Number.isFinite(korl)) return '-';
  if (korl >= 1000) return Math.round(korl).toLocaleString('en-US');
  return korl >= 1 ? korl.toFixed(2) : korl.toPrecision(3);
}

/** How the price has changed in a day. */
export function chg({ last, prev }: ExchangeCompany) {
  if (!last || !prev) return el('small', null, '-');
  const percent = ((last - prev) / prev) * 100;
  return el('small', percent >= 0 ? 'up' : 'dn', `${percent >= 0 ? '+' : ''}${percent.toFixed(1)}%`);
}

/** The prices of a week as a line. */
export function spark({ hist }: ExchangeCompany) {
  const prices = hist.map(([, price]) => price);
  const last = prices.pop();
  if (!prices.length || last === undefined)
    return el('small', null, last === undefined ? 'no trades yet' : '1 trade');
  return priceLine({ p: last, day: prices });
}

/** A link to a transaction, where the chain has pages of them. */
export function transactionLink(tx: string | null, classes?: string) {
  const { chainExplorer } = SETTINGS;
  if (!tx || !chainExplorer) return '';
  const link = el('a', classes, 'tx');
  link.href = new URL(`${chainExplorer}/tx/${tx}`, location.href).href;
  link.target = '_blank';
  link.rel = 'noopener';
  return link;
}

export function sharesIn(count: number) {
  return `${count.toLocaleString('en-US')} ${count === 1 ? 'share' : 'shares'}`;
}
