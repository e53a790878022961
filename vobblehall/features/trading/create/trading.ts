/*
 * Turns the order form into a call of cx_trade. The name and the number are checked first, then
 * send handles the missing input, the waiting text, the button and failures. After a success the
 * pane is reloaded before the result is written, so that the message ends up on the form the
 * player sees.
 */
import type { VentureFill, VentureKind } from '../../../../records/trading/create.ts';
import { once } from '../../../core/backend.ts';
import { ERR } from '../../../core/errors.ts';
import { refreshDesk } from '../../../core/page/page-calls.ts';
import { sfx } from '../../../core/sounds.ts';
import { pct } from '../../../shared/format.ts';
import { numberIn, reportInvalidNumber } from '../../../shared/number-input.ts';
import { needName } from '../need-name.ts';
import { mxp, signed } from '../points.ts';
import { showAndScroll } from '../say-in-sight.ts';
import { player } from '../who-plays.ts';
import { send } from './send.ts';
import { bagOf, cxLoad, type Side } from './state.ts';

interface Order {
  kind: VentureKind;
  id: number;
  side: Side;
  /** Contains the status line, even after the box has been redrawn. */
  box: HTMLElement;
  input: HTMLInputElement;
  go: HTMLButtonElement;
  message: HTMLElement;
}

/** Sends an order, and shows the result once the page is up to date. */
export function sendTrade({ kind, id, side, box, input, go, message }: Order) {
  if (!needName(message) || reportInvalidNumber(input)) return;
  const amount = numberIn(input);
  const bag = bagOf(kind, id);
  const order = {
    button: go,
    message,
    missing: missingIn(side, amount, Boolean(bag)),
    wait: 'Sending order…',
    otherwise: 'Order failed. Try again later.',
  };
  return send(order, async () => {
    const p_amount = side === 'buy' ? amount : null;
    // Selling 25% of 40 shares sends 10. For 100% the quantity stays null, so no computed share
    // count is sent.
    const p_qty = side === 'sell' && bag && amount < 100 ? (bag.qty * amount) / 100 : null;
    const fill = await once('cx_trade', {
      ...player(),
      p_kind: kind,
      p_id: id,
      p_action: side,
      p_amount,
      p_qty,
    });
    // Cleared before the reload, because tradeBox copies the text of the old input into the new
    // form.
    input.value = '';
    sfx(soundOf(fill));
    refreshDesk();
    await cxLoad();
    // The redraw may have detached the old message element, so the current one is looked up.
    showAndScroll(box.querySelector<HTMLElement>('[role=status]'), textOf(fill), 'up');
    // The result is already shown, so send gets no text of its own.
    return '';
  });
}

function missingIn(side: Side, amount: number, hasBag: boolean) {
  // Zero is missing input too, so this comes before the check for a bag.
  if (!amount) return side === 'buy' ? 'How many points?' : 'How much of your bag?';
  return side === 'sell' && !hasBag ? ERR.no_position : undefined;
}

function soundOf({ pnl }: VentureFill) {
  if (pnl === null) return 'click';
  return pnl >= 0 ? 'cash' : 'bear';
}

function textOf({ ticker, qty, price, pnl, pnl_pct }: VentureFill) {
  if (pnl === null) return `Bought ${qty.toFixed(2)} $${ticker} at ${mxp(price)} points.`;
  return `Sold $${ticker}: ${pct(pnl_pct, 1)} (${signed(pnl)} points).`;
}
