import type { PlotTile } from '../../../../records/city.ts';
import { sizeOf } from '../../../map/buildings/large-buildings.ts';
import { isHidden } from '../../../map/buildings/occlusion.ts';
import { addP, isClose } from '../../../map/buildings/standing-order.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { picturesChanged } from '../../../map/pictures/cached-sprites.ts';
import { bqAt } from '../../../map/plots/building-jobs.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { cachedPerCity } from '../../../map/plots/signatures.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import { addVisible } from '../../../map/street-life/street-life.ts';
import { GPx, GPy, GTi } from '../../../map/view/projection.ts';
import { isVisible, type View } from '../../../map/view/view.ts';
import { buildersOf, drawBuilder } from './builders.ts';
import { CRANE, drawArm, reachOfArm } from './crane.ts';
import { heightOfSite, takeStalePicture } from './site.ts';

/** When zoomed in, only people and cranes are redrawn in every frame. The rest of a site is cached. */
export function install() {
  UPRIGHT.people.after('building sites', (_, view) => {
    if (isClose(view)) for (const tile of sites()) animateSite(tile, view);
  });
}

const sites = cachedPerCity(() => Object.values(ZEZO.map).filter(bqAt));

function animateSite(tile: PlotTile, view: View) {
  const job = bqAt(tile);
  const size = sizeOf(tile);
  const [x, y] = [tile.x - (size - 1) / 2, tile.y - (size - 1) / 2];
  const [sx, sy] = [GPx(x, y), GPy(x, y)];
  const height = heightOfSite(tile);
  const up = height + CRANE;
  const around = { ...view, left: view.left - up, right: view.right + up, bottom: view.bottom + up };
  if (!job || !isVisible(around, sx, sy)) return;
  const stale = takeStalePicture(tile, job);
  if (stale) picturesChanged(new Set([stale]));
  for (const builder of buildersOf(tile, size)) {
    const place = plotAt(sx + builder.dx, sy + builder.dy);
    addVisible(view, place, (surface) => drawBuilder(surface, builder, sx, sy));
  }
  if (isHidden(x, y, up)) return;
  const draw = (surface: Surface) => drawArm(surface, tile, size, sx, sy, height);
  addP(x, y, draw, { nearer: size - 1, height: up, reach: reachOfArm(tile, size, height) });
}

/** Converts world pixels to plots. */
function plotAt(rotatedX: number, rotatedY: number) {
  const [x, y] = GTi(rotatedX, rotatedY);
  return [y / TH + x / TW, y / TH - x / TW] as const;
}
