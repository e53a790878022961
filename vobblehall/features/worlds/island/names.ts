import type { PlotTile } from '../../../../records/city.ts';
import { ISLAND } from '../../../../records/plots.ts';
import { drawLabel } from '../../../map/labels/labels.ts';
import { signOf } from '../../../map/labels/owner-names.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { cachedPerCity } from '../../../map/plots/signatures.ts';
import { heightOn } from '../../../map/shapes/bulk.ts';
import { ZEZO } from '../../../map/state.ts';
import { isVisible, type View } from '../../../map/view/view.ts';
import { rotatedX, rotatedY } from './shore.ts';

/** The zoom from which names are shown. */
const MIN_ZOOM = 0.6;

/** Shows each owner's name above their most expensive visible building. */
export function drawNames(surface: CanvasRenderingContext2D, view: View) {
  if (view.zoom < MIN_ZOOM || ZEZO.nolab || ZEZO.promo) return;
  for (const land of owners()) {
    const dearest = land.find(({ x, y }) => isVisible(view, rotatedX(x, y), rotatedY(x, y)));
    if (dearest) drawPlotName(surface, dearest);
  }
}

/** The plots of each owner, the most expensive first. The current player comes before the others. */
const owners = cachedPerCity(() => {
  const lands = new Map<string, PlotTile[]>();
  for (const tile of Object.values(ZEZO.map)) {
    if (tile.x < ISLAND) continue;
    lands.set(tile.handle, [...(lands.get(tile.handle) ?? []), tile]);
  }
  const cost = ({ item }: PlotTile) => ZEZO.byCode[item ?? '']?.cost ?? 0;
  for (const land of lands.values()) land.sort((one, other) => cost(other) - cost(one));
  return [...lands.values()].sort(([one], [other]) => Number(v3Mine(other)) - Number(v3Mine(one)));
});

function drawPlotName(surface: CanvasRenderingContext2D, tile: PlotTile) {
  const { x, y } = tile;
  const top = rotatedY(x, y) - heightOn(tile) - 24;
  drawLabel(surface, { ...signOf(tile), plot: tile }, rotatedX(x, y), top);
}
