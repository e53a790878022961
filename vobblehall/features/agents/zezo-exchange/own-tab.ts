import type { ExchangeFill, ExchangeOrder } from '../../../../records/agents/zezo-exchange.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { fx, sharesIn, transactionLink } from './figures.ts';
import { EXCHANGE, type Exchange, show } from './state.ts';

export function showOwn(body: HTMLElement, { m, me }: Exchange) {
  if (!me) return showSignInPrompt(body, 'Sign in to see your orders.');
  const lastOf = (code: string) => m.companies.find((company) => company.code === code)?.last;
  list(body, 'Your shares', 'No shares yet.', me.holdings, ({ code, n, locked }) => {
    const last = lastOf(code);
    const worth = last ? `worth about ${fx(n * last)} $KORL` : '';
    return lineOf(`${code} · ${sharesIn(n)}`, locked ? `${locked} for sale` : '', worth);
  });
  list(body, 'Orders', 'No orders.', me.orders, orderLine);
  list(body, 'Trades', 'No trades yet.', me.fills, fillLine);
}

function list<T>(
  body: HTMLElement,
  title: string,
  none: string,
  items: T[],
  lineFor: (item: T) => HTMLElement,
) {
  const box = v3Box(body, title, 'cxlist');
  box.append(...(items.length ? items.map(lineFor) : [el('p', null, none)]));
}

function lineOf(title: string, ...facts: string[]) {
  const line = el('div');
  const text = el('span');
  text.append(el('b', null, title), el('small', null, facts.filter(Boolean).join(' · ')));
  line.append(text);
  return line;
}

function orderLine({ id, side, qty, code, price, filled, status, source, note, waits }: ExchangeOrder) {
  const isOpen = status === 'open';
  const line = lineOf(
    `${side === 'buy' ? 'Buy' : 'Sell'} ${qty} ${code} at ${fx(price)}`,
    status === 'filled' ? '' : `${filled} filled`,
    status,
    source === 'agent' ? 'agent' : '',
    (!isOpen && note) || '',
  );
  if (waits) {
    const reason = 'Your wallet or its limits do not allow this now.';
    line.querySelector('span')?.append(el('small', 'dn', reason));
  }
  if (isOpen && waits) v3Btn(line, 'Limits', () => show('limits'), 'ghost');
  if (isOpen && source === 'agent') v3Btn(line, 'Rules', () => show('agent'), 'ghost');
  if (isOpen && source === 'player') v3Btn(line, 'Cancel', (button) => cancel(id, button), 'ghost');
  return line;
}

async function cancel(id: number, button: HTMLButtonElement) {
  await zezoAct('exchange_order_cancel', { p_id: id }, 'Cancelled', button);
  await EXCHANGE.read();
}

function fillLine({ side, qty, code, amount, status, error, tx }: ExchangeFill) {
  const did = side === 'buy' ? 'Bought' : 'Sold';
  const line = lineOf(`${did} ${qty} ${code} for ${fx(amount)} $KORL`, status, error ?? '');
  line.append(transactionLink(tx, 'btn sm ghost'));
  return line;
}
