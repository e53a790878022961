import type { PlotTile } from '../../../../records/city.ts';
import { zezoT } from '../../../core/language/language.ts';
import { quartersOnScreen } from '../../../map/buildings/buildings.ts';
import { sizeOf } from '../../../map/buildings/large-buildings.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { drawLabel, type Label } from '../../../map/labels/labels.ts';
import { IH } from '../../../map/shapes/bulk.ts';
import { ZEZO } from '../../../map/state.ts';
import { GP } from '../../../map/view/projection.ts';
import { isVisible } from '../../../map/view/view.ts';
import { LMK, lmFind } from './registry.ts';

/** Below this zoom, the signs would cover the city. */
const MIN_ZOOM = 0.3;

export function install() {
  UPRIGHT.lmOver.after('landmarks', (surface, view) => {
    if (ZEZO.nolab || view.zoom < MIN_ZOOM) return;
    for (const [code, { label, col, h: height }] of LMK) {
      const tile = lmFind(code);
      if (!tile) continue;
      const h = height ?? topOf(tile);
      const back = (sizeOf(tile) - 1) / 2;
      const [x, y] = GP(tile.x - back, tile.y - back);
      if (!isVisible(view, x, y - h)) continue;
      const font = '800 12px "DM Sans", sans-serif';
      const lift = 2 * Math.sin(1.6 * view.seconds + h);
      const sign: Label = {
        text: zezoT(label),
        names: label,
        font,
        ink: '#fff',
        box: col,
        points: true,
        stays: true,
        plot: tile,
      };
      drawLabel(surface, sign, x, y - h, lift);
    }
  });
}

/** Some buildings are higher on one side than on the other. */
function topOf(tile: PlotTile) {
  const code = tile.item ?? '';
  const behind = quartersOnScreen(tile) >= 2 ? IH.get(`${code}@b`) : undefined;
  return (behind ?? IH.get(code) ?? 0) + 24;
}
