import { slot } from '../../core/slot.ts';
import { sfx } from '../../core/sounds.ts';
import { tileAt } from '../plots/grid.ts';
import { v3Mine } from '../plots/identity.ts';
import { tileCard, zezoPanel } from '../showing.ts';
import { type Plot, ZEZO } from '../state.ts';
import { plotAt } from '../view/camera.ts';
import { moveTo } from './moving.ts';
import { openedAt } from './picking.ts';

/*
 * Taps go from the map to the plot. Features wrap the step that they replace: `mapTap` in a world with other rules,
 * `plotTap` to pick something up, and `selectPlot` for a house that covers several plots.
 */

export const mapTap = slot((px: number, py: number) => {
  const open = openedAt(px, py);
  if (open) {
    sfx('click');
    open();
    return;
  }
  const plot = plotAt(px, py);
  if (plot) plotTap(plot);
});

export const plotTap = slot((plot: Plot) => {
  const order = ZEZO.moving;
  ZEZO.moving = null;
  if (order) moveTo(order, plot);
  else selectPlot(plot);
});

/** Selects a plot and shows its card, or the catalogue if it is the player's own empty land. */
export const selectPlot = slot((plot: Plot) => {
  ZEZO.sel = plot;
  sfx('click');
  const tile = tileAt(plot.x, plot.y);
  if (!v3Mine(tile) || tile?.item || ZEZO.tabv === 'build') {
    tileCard();
    return;
  }
  ZEZO.tabv = 'build';
  zezoPanel();
});
