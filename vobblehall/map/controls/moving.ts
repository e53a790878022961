import { toast } from '../../core/message.ts';
import { slot } from '../../core/slot.ts';
import { tileAt } from '../plots/grid.ts';
import { v3Mine } from '../plots/identity.ts';
import { zezoPanel } from '../showing.ts';
import { type Plot, ZEZO } from '../state.ts';
import { zezoAct } from '../sync/actions.ts';

/** The corner of the square that a designed house on four plots finds around a plot; null without room. */
export const h4Spot = slot((_around: Plot, _from: Plot): Plot | null => null);

/** Moves a building to where the player has tapped, or says why it stays. */
export async function moveTo({ x, y, big }: NonNullable<typeof ZEZO.moving>, tapped: Plot) {
  const target = big ? h4Spot(tapped, { x, y }) : tapped;
  if (!target) {
    toast('No room here: the house needs four of your own empty plots in a square.');
    return;
  }
  const tile = tileAt(target.x, target.y);
  if (!big && !v3Mine(tile)) {
    toast('That is not your plot. Move cancelled.');
    return;
  }
  if (!big && tile?.item) {
    toast('That plot is not empty. Move cancelled.');
    return;
  }
  if (target.x === x && target.y === y) return;
  const places = { p_x: x, p_y: y, p_tx: target.x, p_ty: target.y };
  if (!(await zezoAct('empire_move', places, '✋ Moved'))) return;
  ZEZO.sel = target;
  zezoPanel();
}
