/*
 * Builds a row for each open position and closes positions on request. Pressing the name only
 * loads the matching closing order into the ticket, while the Close button sends the trade itself
 * after a second press. Whether a button waits for that second press is stored on the button, so a
 * rebuilt row starts over.
 */
import type { DeskPosition } from '../../../../records/trading/desk.ts';
import { errText } from '../../../core/errors.ts';
import { lab } from '../../../core/page/prices.ts';
import { handle } from '../../../core/player.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { fmtShort, pct, pts, sgn, usd } from '../../../shared/format.ts';
import { signed } from '../points.ts';
import { D } from './account.ts';
import { units } from './ticket/hint.ts';
import { showChanges, trade } from './ticket/sending.ts';
import { showInTicket, showResult } from './ticket/ticket.ts';

/** Milliseconds to press the button a second time. */
const CONFIRM_MS = 3000;

export function positionRows() {
  if (D.pos.length) return D.pos.map(rowOf);
  const text = handle()
    ? 'No positions yet. Place your first order above.'
    : 'Sign in at the top right to start trading.';
  return [el('li', 'cnone', text)];
}

function rowOf(position: DeskPosition) {
  const { symbol, side, qty, avg_price, value, pnl_pct, opened_at } = position;
  const row = el('li');
  const name = el('button', 'dkname');
  name.type = 'button';
  name.title = 'Open in the order ticket';
  const label = el('b', null, `${lab(symbol)} `);
  label.append(el('i', side === 'short' ? 'lbtag hot' : 'lbtag', side.toUpperCase()));
  name.append(label, el('small', null, `since ${fmtShort(opened_at)} · in at ${usd(avg_price)}`));
  name.onclick = () => showInTicket({ sym: symbol, act: closing(position), type: 'market' });
  const worth = el('span');
  worth.append(el('b', null, pts(value)), el('small', null, `${units(qty)} units`));
  const result = el('span');
  // For example, 10 units bought at 100 that are now worth 1,100 give a gain of 100 points.
  const gain = signed(value - qty * avg_price);
  result.append(el('b', sgn(pnl_pct), pct(pnl_pct)), el('small', null, `${gain} points`));
  row.append(name, worth, result);
  v3Btn(row, 'Close', (button) => closeOnSecond(position, button), 'ghost');
  return row;
}

/**
 * A long position is closed by selling, a short one by covering.
 */
function closing({ side }: DeskPosition) {
  return side === 'long' ? 'sell' : 'cover';
}

/** Closes a position on the second press. */
function closeOnSecond(position: DeskPosition, button: HTMLButtonElement) {
  // The first press only arms the button; this is the path of the second.
  if (button.dataset.armed) return close(position, button);
  button.dataset.armed = 'yes';
  button.textContent = 'Sure?';
  // A disabled button means that the trade is already being sent, so the timer leaves it alone.
  // Otherwise the button returns to "Close".
  setTimeout(() => button.disabled || disarm(button), CONFIRM_MS);
}

/**
 * Also enables the button again, which a failed trade needs before the player can retry.
 */
function disarm(button: HTMLButtonElement) {
  delete button.dataset.armed;
  button.textContent = 'Close';
  button.disabled = false;
}

async function close(position: DeskPosition, button: HTMLButtonElement) {
  // Must happen before the request: it blocks further presses and tells the timer above not to
  // reset the button.
  button.disabled = true;
  const { symbol } = position;
  try {
    const { pnl, pnl_pct } = await trade(symbol, closing(position));
    showResult(`Closed ${lab(symbol)}: ${pct(pnl_pct)} (${signed(pnl ?? 0)} points).`, 'up');
  } catch (error) {
    showResult(errText(error), 'dn');
    disarm(button);
  }
  // After a refusal, too: the position may have been closed in another tab.
  showChanges();
}
