import { selectPlot } from '../../map/controls/tap.ts';
import { v5World } from '../../map/showing.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { zezoFocus } from '../../map/view/camera.ts';
import { MAPS } from '../../map/worlds.ts';
import { closePanel } from '../../panel/phone-panel.ts';
import { scrollToCard } from '../../panel/scrolling/scroll-into-view.ts';

/** Shows a plot on its map, with its card. Maps that share their plots need `world`. */
export function showPlot(plot: Plot, { zoom = 1.3, middle = plot, world = worldOf(plot) } = {}) {
  if (world !== undefined && ZEZO.world !== world) v5World(world, true);
  ZEZO.zoom = zoom;
  zezoFocus(middle.x, middle.y);
  selectPlot({ x: plot.x, y: plot.y });
  scrollToCard();
}

/** The same without the panel, which covers the map on phones. */
export function showPlotAlone(...args: Parameters<typeof showPlot>) {
  // Needed before as well: centring depends on the visible part of the map.
  closePanel();
  showPlot(...args);
  closePanel();
}

function worldOf(plot: Plot) {
  return [...MAPS.values()].find(({ edges }) => isWithin(plot, edges))?.number;
}

function isWithin({ x, y }: Plot, edges: Plot & { across: number; down: number }) {
  return x >= edges.x && y >= edges.y && x < edges.x + edges.across && y < edges.y + edges.down;
}
