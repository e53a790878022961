import {
  type ExchangeCompany,
  exchangeRules,
  keptForNewcomers,
  newSharesFor,
} from '../../../../records/agents/zezo-exchange.ts';
import { v3Box } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { el } from '../../../shared/elements.ts';
import { chg, fx, spark } from './figures.ts';
import { showOrder } from './order-form.ts';
import { type Exchange, XC } from './state.ts';

export function showTrade(body: HTMLElement, exchange: Exchange) {
  const { companies } = exchange.m;
  const company = companies.find(({ code }) => code === XC.sel) ?? companies[0];
  if (!company) return;
  XC.sel = company.code;
  const owned = exchange.me?.holdings.find(({ code }) => code === company.code)?.n ?? 0;
  const open = newSharesFor(owned, company);
  showCompany(body, company, open);
  showBook(body, company, open);
  showOrder(body, exchange, company);
}

/** `open` is the number of new shares that the player may still buy. */
function showCompany(body: HTMLElement, company: ExchangeCompany, open: number) {
  const { icon, name, code, about, last, prev, vol24h, trades24h, zezo_price, float } = company;
  const box = v3Box(body, `${icon} ${name} · ${code}`);
  const chart = el('div', 'cchart');
  chart.append(spark(company));
  box.append(el('p', null, about), chart);
  if (last) kv(box, 'Last', fx(last));
  if (prev) box.lastElementChild?.querySelector('b')?.append(' ', chg(company));
  kv(box, '24h volume', `${fx(vol24h)} $KORL · ${trades24h} ${trades24h === 1 ? 'trade' : 'trades'}`);
  const none = float > 0 ? `the last ${float} are for new owners` : 'none';
  const left = `${float} left, ${keptForNewcomers(company)} of them for new owners`;
  kv(box, 'New shares from the city', open > 0 ? `${fx(zezo_price)} (${left})` : none);
  box.append(
    el('small', null, `The city sells you up to ${exchangeRules.aDay} a day, and takes as many back.`),
  );
}

function showBook(body: HTMLElement, { book, zezo_price, zezo_bid }: ExchangeCompany, open: number) {
  const box = v3Box(body, 'Order book', 'cxbook');
  const line = ([price, qty]: [number, number]) => [fx(price), `${qty} sh`] as const;
  const city = open > 0 ? ([`${fx(zezo_price)} (city)`, `${open} sh`] as const) : null;
  showSide(box, 'Buyers', [
    ...book.bids.map(line),
    [`${fx(zezo_bid)} (city)`, `${exchangeRules.aDay} a day`],
  ]);
  showSide(box, 'Sellers', [...book.asks.map(line), ...(city ? [city] : [])]);
}

function showSide(box: HTMLElement, title: string, rows: (readonly [price: string, shares: string])[]) {
  const side = el('div');
  side.append(el('b', null, title));
  for (const [price, shares] of rows) kv(side, price, shares);
  if (!rows.length) side.append(el('small', null, 'none'));
  box.append(side);
}
