import { type ExchangeCompany, exchangeRules } from '../../../../records/agents/zezo-exchange.ts';
import { percent } from '../../../../records/text.ts';
import { cgGo } from '../../../map/showing.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { chg, fx, spark } from './figures.ts';
import { firstSteps } from './first-steps.ts';
import { type Exchange, show, XC } from './state.ts';

export function showMarket(body: HTMLElement, exchange: Exchange) {
  const table = el('div', 'cxmarket');
  const head = el('div');
  head.append(...['Company', 'Last', '24h', '7 days', 'Bid / Ask'].map((name) => el('span', null, name)));
  table.append(head, ...exchange.m.companies.map(rowOf));
  const rules = `Prices in $KORL per share. * = price of new shares from the city. Shares pay dividends in coins like before. Trades cost ${percent(exchangeRules.fee)} (${percent(exchangeRules.fee - exchangeRules.burned)} treasury, ${percent(exchangeRules.burned)} $KORL holders). Exchange trades do not count for the weekly prize race. Prices can fall: only trade what you can lose.`;
  const note = 'Shares that you buy for coins are kept apart: you trade those with the city.';
  body.append(table);
  body.append(el('small', null, rules), el('small', null, note));
  v3Btn(body, 'Shares for coins', () => cgGo('shares'), 'ghost');
  firstSteps(body, exchange);
}

function rowOf(company: ExchangeCompany) {
  const { code, name, icon, holders, last, zezo_price, bid, ask } = company;
  const row = el('button');
  row.type = 'button';
  const title = el('span');
  const owners = `${code} · ${holders} ${holders === 1 ? 'holder' : 'holders'}`;
  title.append(el('b', null, `${icon} ${name}`), el('small', null, owners));
  const week = el('span');
  week.append(spark(company));
  const price = el('span');
  price.append(el('b', null, last ? fx(last) : `${fx(zezo_price)}*`));
  const change = el('span');
  change.append(chg(company));
  const book = el('span');
  book.append(el('b', null, fx(bid)), el('small', null, fx(ask)));
  row.append(title, price, change, week, book);
  row.onclick = () => {
    XC.sel = code;
    XC.order.price = '';
    show('trade');
  };
  return row;
}
