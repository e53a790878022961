import { toast } from '../../core/message.ts';
import { tileAt } from '../plots/grid.ts';
import { v3Mine } from '../plots/identity.ts';
import { zezoPanel } from '../showing.ts';
import { type Plot, ZEZO } from '../state.ts';
import { zezoAct } from '../sync/actions.ts';

export async function moveTo({ x, y }: Plot, target: Plot) {
  const tile = tileAt(target.x, target.y);
  if (!v3Mine(tile)) {
    toast('That is not your plot. Move cancelled.');
    return;
  }
  if (tile?.item) {
    toast('That plot is not empty. Move cancelled.');
    return;
  }
  if (target.x === x && target.y === y) return;
  const before = ZEZO.sel;
  const places = { p_x: x, p_y: y, p_tx: target.x, p_ty: target.y };
  if (!(await zezoAct('empire_move', places, '✋ Moved'))) return;
  // The player may have selected another plot meanwhile.
  if (ZEZO.sel?.x !== before?.x || ZEZO.sel?.y !== before?.y) return;
  ZEZO.sel = target;
  zezoPanel();
}
