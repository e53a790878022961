import { type DeskAction, START } from '../../../../../records/trading/desk.ts';
import { errText } from '../../../../core/errors.ts';
import { toast } from '../../../../core/message.ts';
import { marketOpen } from '../../../../core/page/market-clock.ts';
import { ticketUi } from '../../../../core/page/page-calls.ts';
import { isCrypto, lab } from '../../../../core/page/prices.ts';
import { isSecondPress } from '../../../../panel/double-press.ts';
import { $, el, say } from '../../../../shared/elements.ts';
import { ago, usd } from '../../../../shared/format.ts';
import { numberIn, reportInvalidNumber, setText } from '../../../../shared/number-input.ts';
import { localNumbers } from '../../../../shared/numbers.ts';
import { needName } from '../../need-name.ts';
import { deskPrice } from '../../prices.ts';
import { showAndScroll } from '../../say-in-sight.ts';
import { dChart } from '../../tab-calls.ts';
import { D, isUpToDate, type OrderType, positionIn } from '../account.ts';
import { actions, type Choice, type Form, makeForm } from './form.ts';
import { hintFor, type Order } from './hint.ts';
import { isForAll, isOpening, missingIn, sendOrder, showChanges } from './sending.ts';

const open: Record<DeskAction, OrderType[]> = {
  buy: ['market', 'limit'],
  sell: ['market', 'stop', 'tp'],
  short: ['market'],
  cover: ['market'],
};

let ui: Form | undefined;
let isSending = false;
/**
 * When an order last cleared the amount, and the milliseconds for which presses are then ignored. An empty amount means
 * the whole position, which the player may not have noticed yet.
 */
let emptiedAt = Number.NEGATIVE_INFINITY;
const IGNORE_MS = 1000;

export function ticket() {
  ui ??= makeForm({ load, hint: ticketHint, fillIn, send: ticketGo });
  return ui.panel;
}

/** Changes the ticket. If the selected type isn't available for the action, switches to "Now". */
function load(choice: Choice) {
  if (choice.act && ui) setText(ui.amount.input, '');
  emptiedAt = Number.NEGATIVE_INFINITY;
  Object.assign(D, choice);
  if (!open[D.act].includes(D.type)) D.type = 'market';
  ticketUi();
}

export function showInTicket(choice: Choice) {
  load(choice);
  $('ticket')?.scrollIntoView({ behavior: 'smooth', block: 'center' });
}

/** Shows a result below the ticket, and also as a message if that line isn't visible. */
export function showResult(text: string, classes: 'up' | 'dn') {
  const line = $('tmsg');
  say(line, text, classes);
  const { top = 0 } = line?.getBoundingClientRect() ?? {};
  if (top < 0 || top > window.innerHeight) toast(text);
}

export function drawTicket() {
  if (!ui) return;
  const { act, type, sym } = D;
  ui.asset.value = sym;
  ui.action.mark(act);
  ui.action.row.dataset.act = act;
  ui.type.mark(type, open[act]);
  ui.trigger.row.hidden = type === 'market';
  ui.trigger.about.textContent = type === 'limit' ? 'Buy at $' : 'Sell at $';
  ui.amount.row.hidden = ui.quick.hidden = isForAll(type);
  ui.amount.about.textContent = isOpening(act) ? 'Points' : 'Amount';
  ui.amount.input.placeholder = isOpening(act) ? 'e.g. 5000' : 'units to close';
  ui.go.textContent = buttonText(act, type, sym);
  ui.go.disabled = isSending || !isUpToDate();
  for (const button of ui.quick.querySelectorAll('button')) button.disabled = !isUpToDate();
  ticketPrice();
}

function buttonText(act: DeskAction, type: OrderType, symbol: string) {
  if (type === 'limit') return 'Place limit buy';
  if (type === 'stop') return 'Set stop-loss';
  return type === 'tp' ? 'Set take profit' : `${actions[act]} ${lab(symbol)}`;
}

export function ticketPrice() {
  dChart();
  const found = deskPrice(D.sym);
  const isOld = !isCrypto(D.sym) && !marketOpen();
  const age = found ? `${isOld ? 'last close · ' : ''}${ago(found.updated_at)}` : 'no price yet';
  if (ui) ui.trigger.input.placeholder = likely(found?.price);
  ui?.price.replaceChildren(el('b', null, usd(found?.price)), el('small', null, age));
  ticketHint();
}

/** A plausible trigger price: above the current one to take a profit, otherwise below it. */
function likely(price?: number) {
  if (!price) return '';
  return localNumbers(`e.g. ${Number((price * (D.type === 'tp' ? 1.05 : 0.95)).toPrecision(4))}`);
}

export function ticketHint() {
  if (!ui) return;
  const hint = isUpToDate() ? hintFor(order()) : ['Loading…'];
  const words = hint.map((word) => (typeof word === 'string' ? word : el('b', word[1], word[0])));
  ui.hint.replaceChildren(...words);
}

function order(): Order {
  const { act, type, sym } = D;
  return {
    act,
    type,
    sym,
    amount: ui ? numberIn(ui.amount.input) : 0,
    trigger: ui ? numberIn(ui.trigger.input) : 0,
    price: deskPrice(sym)?.price ?? 0,
    cash: D.acct?.cash ?? START,
    position: positionIn(sym, act === 'cover' ? 'short' : 'long'),
  };
}

function fillIn(part: number) {
  const { act, cash, position } = order();
  // An empty amount closes the whole position, so that no rounding error remains.
  const quantity = part < 1 ? (position?.qty ?? 0) : 0;
  const amount = isOpening(act) ? Math.floor(cash * part) : quantity * part;
  const text = amount.toLocaleString('en-US', { maximumFractionDigits: 6 });
  if (ui) setText(ui.amount.input, amount ? localNumbers(text) : '');
  emptiedAt = Number.NEGATIVE_INFINITY;
  ticketHint();
}

async function ticketGo() {
  const message = $('tmsg');
  if (!ui || isSecondPress() || !needName(message) || reportInvalidNumber(ui.panel)) return;
  const request = order();
  const written = ui.amount.input.value;
  // Players who have waited for the last answer may press just as the field is cleared.
  if (!isOpening(request.act) && !written && performance.now() - emptiedAt < IGNORE_MS) return;
  const missing = missingIn(request);
  if (missing) return showAndScroll(message, missing, 'dn');
  isSending = ui.go.disabled = true;
  say(message, 'Sending order…');
  try {
    const text = await sendOrder(request);
    // Keeps the amount if the player has changed it for the next order.
    if (ui.amount.input.value === written) ui.amount.input.value = '';
    ui.trigger.input.value = '';
    emptiedAt = performance.now();
    showAndScroll(message, text, 'up');
  } catch (error) {
    showAndScroll(message, errText(error, 'Order failed. Try again later.'), 'dn');
  }
  // After a failure, too: if the answer was lost, the player can check whether the order ran.
  showChanges();
  isSending = false;
  drawTicket();
}
