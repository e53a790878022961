/*
 * Checks an order for an ETF or a company, sends it, and writes the result after the pane has been
 * reloaded. The player's bag decides whether a sale is possible and how many shares a percentage
 * means. Failures are written to the status line of the form that sent the order.
 */
import type { VentureFill, VentureKind } from '../../../../records/trading/create.ts';
import { rpc } from '../../../core/backend.ts';
import { ERR, errText } from '../../../core/errors.ts';
import { refreshDesk } from '../../../core/page/page-calls.ts';
import { sfx } from '../../../core/sounds.ts';
import { say } from '../../../shared/elements.ts';
import { pct } from '../../../shared/format.ts';
import { readNumber } from '../../../shared/read-number.ts';
import { signed } from '../desk/ticket/hint.ts';
import { needName } from '../need-name.ts';
import { mxp } from '../points.ts';
import { player } from '../who-plays.ts';
import { bagOf, cxLoad, type Side } from './state.ts';

interface Order {
  kind: VentureKind;
  id: number;
  side: Side;
  /** Where the answer is written, once the box is drawn anew. */
  box: HTMLElement;
  input: HTMLInputElement;
  go: HTMLButtonElement;
  message: HTMLElement;
}

export async function sendTrade({ kind, id, side, box, input, go, message }: Order) {
  const amount = readNumber(input.value);
  // Written as a negation so that NaN is refused as well as zero and negative amounts.
  if (!(amount > 0)) return say(message, side === 'buy' ? 'How many points?' : 'How much of your bag?', 'dn');
  const bag = bagOf(kind, id);
  if (side === 'sell' && !bag) return say(message, ERR.no_position, 'dn');
  needName();
  go.disabled = true;
  say(message, 'Sending order…');
  // With 40 shares in the bag, 25 means 25% and gives 10. From 100 on, no quantity is sent.
  const part = side === 'sell' && bag && amount < 100 ? (bag.qty * amount) / 100 : null;
  try {
    const given = {
      p_kind: kind,
      p_id: id,
      p_action: side,
      p_amount: side === 'buy' ? amount : null,
      p_qty: part,
    };
    const fill = await rpc('cx_trade', { ...player(), ...given });
    input.value = '';
    sfx(soundOf(fill));
    refreshDesk();
    await cxLoad();
    // The reload may have replaced the form, so the status line is looked up again in the box.
    say(box.querySelector<HTMLElement>('[role=status]'), textOf(fill), 'up');
  } catch (error) {
    say(message, errText(error, 'Order failed. Try again later.'), 'dn');
    go.disabled = false;
  }
}

/**
 * A purchase has no profit or loss yet, so null stands for buying here and in textOf.
 */
function soundOf({ pnl }: VentureFill) {
  if (pnl === null) return 'click';
  return pnl >= 0 ? 'cash' : 'bear';
}

function textOf({ ticker, qty, price, pnl, pnl_pct }: VentureFill) {
  if (pnl === null) return `Bought ${qty.toFixed(2)} $${ticker} at ${mxp(price)} points.`;
  return `Sold $${ticker}: ${pct(pnl_pct, 1)} (${signed(pnl)} points).`;
}
