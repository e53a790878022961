/*
 * Lists the player's shares of one kind as buttons with their amount, value and profit. It draws
 * from CX.bags and replaces the whole list, so it has to run again when they change.
 */
import type { VentureKind } from '../../../../records/trading/create.ts';
import { handle } from '../../../core/player.ts';
import { $, el } from '../../../shared/elements.ts';
import { pct, pts, sgn } from '../../../shared/format.ts';
import { CX } from './state.ts';

/** The player's shares of a kind. A tap starts a sale. */
export function bagList(id: string, kind: VentureKind, sell: (id: number) => void) {
  const bags = CX.bags.filter((bag) => bag.kind === kind);
  const rows = bags.map(({ ref_id, ticker, qty, value, pnl_pct }) => {
    const row = el('button', 'cxbag');
    row.type = 'button';
    const words = el('span');
    words.append(el('b', null, `$${ticker}`), el('small', null, `${qty.toFixed(2)} · ${pts(value)} pts`));
    row.append(words, el('em', sgn(pnl_pct), pct(pnl_pct, 1)));
    // The callers select by this id, so it is the company's or basket's, not the bag's own.
    row.onclick = () => sell(ref_id);
    return row;
  });
  const none = handle() ? 'Nothing yet.' : 'Sign in at the top right to start.';
  $(id)?.replaceChildren(...(rows.length ? rows : [el('p', 'cnone', none)]));
}
