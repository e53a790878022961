import { NOT_FOR_SALE } from '../../../records/buildings.ts';
import { isDesigned } from '../../../records/houses/painted-houses.ts';
import { bigAnchor } from '../../map/buildings/large-buildings.ts';
import { groundTile } from '../../map/ground/ground-tiles.ts';
import { mkTex } from '../../map/ground/textures.ts';
import { SPR } from '../../map/pictures/sprites.ts';
import { tileAt } from '../../map/plots/grid.ts';
import { drawItem } from '../../map/shapes/items.ts';
import { diamond } from '../../map/shapes/plot-shape.ts';
import { ZEZO } from '../../map/state.ts';

/**
 * Draws asphalt below large buildings, and paving below landmarks. Buildings without a picture look like a supermarket.
 */
export function install() {
  groundTile.after('big buildings', (surface, x, y, sx, sy) => {
    const building = bigAnchor({ x, y });
    const code = building?.item ?? '';
    if (!building || tileAt(x, y)?.item === 'mm_lot' || code.startsWith('cr_house') || isDesigned({ code }))
      return;
    diamond(surface, sx, sy, 1.004);
    const isLandmark = ZEZO.byCode[code]?.lvl === NOT_FOR_SALE;
    surface.fillStyle = isLandmark ? mkTex().pave : 'rgb(96,98,104)';
    surface.fill();
    surface.strokeStyle = 'rgba(255,255,255,.07)';
    surface.lineWidth = 0.8;
    surface.stroke();
  });
  drawItem.wrap('big buildings', (draw) => (surface, code, x, y) => {
    const isMissing =
      SPR.ok && !SPR.m.has(code) && !isDesigned({ code }) && (ZEZO.byCode[code]?.size ?? 1) > 1;
    draw(surface, isMissing ? 'supermarket' : code, x, y);
  });
}
