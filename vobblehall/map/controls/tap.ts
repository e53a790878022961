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
 * What a tap does, from the map as a whole to the plot. A feature that takes taps wraps the one that it steps before:
 * a world with rules of its own the first, something to pick up from a plot the second, a house that covers several
 * plots the third.
 */

/** A point of the canvas is tapped. */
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

/** A plot is tapped, wherever a building is to be moved to, or to be selected. */
export const plotTap = slot((plot: Plot) => {
  const order = ZEZO.moving;
  ZEZO.moving = null;
  if (order) moveTo(order, plot);
  else selectPlot(plot);
});

/** Selects a plot and shows its card, or the catalogue on the player's own empty land. */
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
