import { selectPlot } from '../../map/controls/tap.ts';
import { v5World } from '../../map/showing.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { zezoFocus } from '../../map/view/camera.ts';
import { MAPS } from '../../map/worlds.ts';
import { leavePanel } from '../../panel/phone-panel.ts';
import { bringUpCard } from '../../panel/scrolling/in-sight.ts';

/**
 * Goes to the map that a plot lies on, and shows the plot with its card; another place may be in the middle. Where maps
 * share their plots, the world has to be named.
 */
export function showPlot(plot: Plot, { zoom = 1.3, middle = plot, world = worldOf(plot) } = {}) {
  if (world !== undefined && ZEZO.world !== world) v5World(world, true);
  ZEZO.zoom = zoom;
  zezoFocus(middle.x, middle.y);
  selectPlot({ x: plot.x, y: plot.y });
  bringUpCard();
}

/** The same with the whole map in sight: on phones the panel waits below it, and comes back by a tap on the plot. */
export function showPlotAlone(...where: Parameters<typeof showPlot>) {
  // What is to be in the middle of the map has to know how much of it is seen.
  leavePanel();
  showPlot(...where);
  leavePanel();
}

function worldOf(plot: Plot) {
  return [...MAPS.values()].find(({ edges }) => isWithin(plot, edges))?.number;
}

function isWithin({ x, y }: Plot, edges: Plot & { across: number; down: number }) {
  return x >= edges.x && y >= edges.y && x < edges.x + edges.across && y < edges.y + edges.down;
}
