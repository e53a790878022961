import { zezoT } from '../../../core/language/language.ts';
import { sizeOf } from '../../../map/buildings/large-buildings.ts';
import { isHidden } from '../../../map/buildings/occlusion.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { drawLabel } from '../../../map/labels/labels.ts';
import { bqAt, bqLeft } from '../../../map/plots/building-jobs.ts';
import { cachedPerCity } from '../../../map/plots/signatures.ts';
import { IH } from '../../../map/shapes/bulk.ts';
import { ZEZO } from '../../../map/state.ts';
import { GPx, GPy } from '../../../map/view/projection.ts';
import { isVisible } from '../../../map/view/view.ts';
import { minutesLeft } from '../../land/time-left.ts';
import { BAR } from './site.ts';

/** Below this zoom, there would be too many signs to read. */
const MIN_ZOOM = 0.8;

export function install() {
  UPRIGHT.v6Over.after('building sites', (surface, view) => {
    if (ZEZO.nolab || view.zoom < MIN_ZOOM) return;
    for (const { job, tile, x, y, height } of sites()) {
      const [sx, sy] = [GPx(x, y), GPy(x, y)];
      if (!isVisible(view, sx, sy) || isHidden(x, y, height)) continue;
      const text = `🏗️ ${zezoT(minutesLeft(bqLeft(job)))}`;
      drawLabel(
        surface,
        { text, font: '700 11px "DM Sans", sans-serif', ink: '#fff', plot: tile },
        sx,
        sy - height - BAR - 2,
      );
    }
  });
}

const sites = cachedPerCity(() =>
  Object.values(ZEZO.map).flatMap((tile) => {
    const job = bqAt(tile);
    const back = (sizeOf(tile) - 1) / 2;
    return job
      ? [{ job, tile, x: tile.x - back, y: tile.y - back, height: IH.get(tile.item ?? '') ?? 20 }]
      : [];
  }),
);
