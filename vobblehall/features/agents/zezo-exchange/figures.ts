import type { ExchangeCompany } from '../../../../records/agents/zezo-exchange.ts';
import { el } from '../../../shared/elements.ts';
import { changeInPercent } from '../../../shared/format.ts';
import { priceLine } from '../../money/stock-exchange/price-line.ts';

/** Formats an amount of $KORL: without decimals from 1,000 on, with three significant digits below 1. */
export function fx(korl: number | null | undefined) {
  if (korl === null || korl === undefined || !Number.isFinite(korl)) return '-';
  if (korl >= 1000) return Math.round(korl).toLocaleString('en-US');
  return korl >= 1 ? korl.toFixed(2) : korl.toPrecision(3);
}

/** Shows the price change since yesterday, in percent. */
export function chg({ last, prev }: ExchangeCompany) {
  if (!last || !prev) return el('small', null, '-');
  const percent = ((last - prev) / prev) * 100;
  return el('small', percent >= 0 ? 'up' : 'dn', changeInPercent(percent));
}

/** Draws the prices of the last week as a line. */
export function spark({ hist }: ExchangeCompany) {
  const prices = hist.map(([, price]) => price);
  const last = prices.pop();
  if (!prices.length || last === undefined)
    return el('small', null, last === undefined ? 'no trades yet' : '1 trade');
  return priceLine({ p: last, day: prices });
}

/** Links to a transaction in the block explorer. Returns an empty string if there is none. */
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
