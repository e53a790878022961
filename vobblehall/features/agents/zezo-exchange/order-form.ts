import { type ExchangeCompany, exchangeRules } from '../../../../records/agents/zezo-exchange.ts';
import { verified } from '../../../core/player.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { isSecondPress } from '../../../panel/double-press.ts';
import { choiceOf, v3Box, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { reportInvalidNumber } from '../../../shared/number-input.ts';
import { chainName } from '../../../shared/real.ts';
import { listField, numberField } from './fields.ts';
import { fx } from './figures.ts';
import { linkButton, nextStep } from './first-steps.ts';
import { fieldsOf } from './limits.ts';
import { type Exchange, matchAndReload, show, XC } from './state.ts';

/** The suggested daily limit is enough for this many such orders. */
const ORDERS_PER_DAY = 5;

/** The current price for the chosen side. */
function priceOf({ ask, zezo_price, bid }: ExchangeCompany) {
  return String(XC.order.side === 'buy' ? (ask ?? zezo_price) : bid);
}

export function showOrder(body: HTMLElement, exchange: Exchange, company: ExchangeCompany) {
  const { order } = XC;
  order.price ||= priceOf(company);
  const box = v3Box(body, 'Place an order', 'cxorder');
  const sides = [
    ['buy', 'Buy'],
    ['sell', 'Sell'],
  ] as const;
  const choice = choiceOf('Buy or sell', sides, order.side, (side) => {
    order.side = side;
    order.price = '';
    show('trade');
  });
  choice.classList.add(order.side === 'buy' ? 'buying' : 'selling');
  const fields = el('div', 'cxfields');
  const entries = exchange.m.companies.map(({ code, name }) => [code, `${code} · ${name}`] as const);
  listField(fields, 'Company', entries, company.code, (code) => {
    XC.sel = code;
    order.price = '';
    show('trade');
  });
  const total = el('p');
  const showTotal = () => {
    const korl = Number(order.price) * Number(order.qty);
    total.textContent =
      order.side === 'buy'
        ? `You pay up to ${fx(korl)} $KORL`
        : `You get about ${fx(korl * (1 - exchangeRules.fee))} $KORL`;
  };
  const write = (name: 'qty' | 'price') => (text: string) => {
    order[name] = text;
    showTotal();
  };
  numberField(fields, 'Shares', order.qty, { most: exchangeRules.shares, write: write('qty') });
  const price = { parts: true, write: write('price') };
  numberField(fields, 'Price per share ($KORL)', order.price, price).dataset.about =
    `${order.side} ${company.code}`;
  showTotal();
  const own = exchange.me?.holdings.find(({ code }) => code === company.code);
  const locked = own?.locked ? ` (${own.locked} in sell orders)` : '';
  box.append(choice, fields, total);
  box.append(
    el(
      'small',
      null,
      `You own ${own?.n ?? 0}${locked} ${company.code} ${own?.n === 1 ? 'share' : 'shares'}.`,
    ),
  );
  if (exchange.me && nextStep(exchange) === 0) {
    box.append(el('p', null, cErr('link_wallet')));
    linkButton(box);
    return;
  }
  v3Btn(box, 'Place order', (button) => placeOrder(exchange, button));
  const safety = `Buying needs trading limits on ${chainName()} (tab Limits). Your $KORL stays in your own wallet until a trade happens.`;
  if (order.side === 'buy') box.append(el('small', null, safety));
}

function orderPlacedText({ limits }: Exchange, price: number) {
  if (!limits || limits.now < price)
    return 'Order placed. It waits until your limits and your wallet allow it.';
  return 'Buy order placed. It fills within a minute when a seller matches.';
}

async function placeOrder(exchange: Exchange, button: HTMLButtonElement) {
  // After a double-click, the form may already contain the next order.
  if (isSecondPress()) return;
  const { side, qty, price } = XC.order;
  if (!verified()) return refuse('sign_in');
  if (reportInvalidNumber(button.closest('.cbox'))) return;
  // Without limits, a buy order would never be filled.
  if (side === 'buy' && exchange.m.contract && nextStep(exchange) === 1) {
    XC.ordering = true;
    const korl = Math.ceil(Number(qty) * Number(price));
    const before = fieldsOf(exchange.limits ?? { perTrade: 0, perDay: 0 });
    if (korl > 0) XC.limits = { before, here: fieldsOf({ perTrade: korl, perDay: ORDERS_PER_DAY * korl }) };
    return show('limits', '.cxagent');
  }
  const onSuccess = () => {
    // Resets the form before the city is reloaded, unless the player is already typing the next order.
    if (!document.activeElement?.matches('.cxorder input')) {
      XC.order = { side: XC.order.side, qty: '1', price: '' };
      refreshScreen('exchange');
    }
    return side === 'buy' ? orderPlacedText(exchange, Number(price)) : 'Sell order placed.';
  };
  const order = { p_code: XC.sel, p_side: side, p_price: Number(price), p_qty: Number(qty) };
  if (await zezoAct('exchange_order_place', order, onSuccess, button)) await matchAndReload();
}
