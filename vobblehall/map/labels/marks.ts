import { distance } from '../../../records/land/land-sale.ts';
import { blockOf } from '../../../records/plots.ts';
import { bigAnchor, sizeOf } from '../buildings/large-buildings.ts';
import { TH, TW } from '../plots/grid.ts';
import { landBuyer, landForSale } from '../plots/land-for-sale.ts';
import { cachedPerCity } from '../plots/signatures.ts';
import type { Surface } from '../shapes/paint.ts';
import { addDiamond } from '../shapes/plot-shape.ts';
import { type Plot, ZEZO } from '../state.ts';
import type { View } from '../view/view.ts';

/** A part of a plot. Marks are that much larger, as buildings cover all of their ground. */
const MARK_MARGIN = 0.12;

/** Marks the land that the player can buy, the plot under the mouse, and the selected one. */
export function drawMarks(surface: Surface, { seconds }: View) {
  traceLots(surface, buyable(), -0.2);
  surface.fillStyle = 'rgba(150,255,190,.12)';
  surface.fill();
  surface.setLineDash([5, 4]);
  surface.strokeStyle = `rgba(205,255,222,${0.45 + 0.15 * Math.sin(3 * seconds)})`;
  surface.lineWidth = 1.4;
  surface.stroke();
  surface.setLineDash([]);
  if (ZEZO.hover) {
    traceLots(surface, [wholeLot(ZEZO.hover)]);
    surface.fillStyle = 'rgba(255,255,255,.14)';
    surface.fill();
    traceLots(surface, [wholeLot(ZEZO.hover)], MARK_MARGIN);
    surface.strokeStyle = 'rgba(255,255,255,.5)';
    surface.stroke();
  }
  if (!ZEZO.sel) return;
  traceLots(surface, [wholeLot(ZEZO.sel)], MARK_MARGIN);
  surface.strokeStyle = `rgba(255,205,66,${0.75 + 0.25 * Math.sin(5 * seconds)})`;
  surface.lineWidth = 3;
  surface.stroke();
}

/** A square of `size` × `size` plots around its middle. */
interface Lot extends Plot {
  size?: number;
}

function wholeLot(plot: Plot): Lot {
  const building = bigAnchor(plot);
  if (!building) return plot;
  const size = sizeOf(building);
  const back = (size - 1) / 2;
  return { x: building.x - back, y: building.y - back, size };
}

function traceLots(surface: Surface, lots: readonly Lot[], larger = 0) {
  surface.beginPath();
  for (const { x, y, size = 1 } of lots)
    addDiamond(surface, ((x - y) * TW) / 2, ((x + y) * TH) / 2, size + larger);
}

/** Land next to the player's own, or else in the same blocks. Marking all land for sale would hide the city. */
const buyable = cachedPerCity((): Plot[] => {
  const { own } = landBuyer();
  const blocks = new Set(own.map(({ x, y }) => blockOf(x, y)));
  const near = landForSale().filter((plot) => own.some((ownPlot) => distance(ownPlot, plot) <= 1));
  return near.length ? near : landForSale().filter(({ x, y }) => blocks.has(blockOf(x, y)));
});
