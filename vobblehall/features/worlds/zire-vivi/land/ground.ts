import { PARK_SIDE, PARK_START } from '../../../../../records/worlds/zire-vivi/ground.ts';
import { grassTile } from '../../../../map/ground/grass.ts';
import { landTexture } from '../../../../map/ground/ground-tiles.ts';
import { glowImg } from '../../../../map/light/glow.ts';
import { MOONLIT, shadeGround } from '../../../../map/light/ground-light.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Bounds } from '../../../../map/pictures/cached-layer.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { diamond } from '../../../../map/shapes/plot-shape.ts';
import { clearOutside } from '../../rotatable-grid.ts';
import { SURROUNDING_CELLS } from '../around.ts';
import { GROUND, pkP } from '../places.ts';
import { lightGround } from './lanterns.ts';
import { drawPaths, drawRideGrounds } from './paths.ts';
import { drawForecourt, drawWayOut } from './street.ts';
import { shadeOfWoods } from './woodland.ts';

/** The scale from which blades of grass are visible. */
const BLADES = 0.5;

export function paintGround(surface: Surface, part: Bounds) {
  surface.fillStyle = landTexture();
  surface.fillRect(part.left, part.top, part.right - part.left, part.bottom - part.top);
  drawMeadows(surface, part);
  drawForecourt(surface);
  drawRideGrounds(surface);
  drawPaths(surface, part);
  surface.beginPath();
  surface.rect(part.left, part.top, part.right - part.left, part.bottom - part.top);
  shadeGround(surface, MOONLIT);
  lightGround(surface);
  clearOutside(surface, GROUND);
  surface.globalCompositeOperation = 'destination-over';
  drawWayOut(surface);
  surface.globalCompositeOperation = 'source-over';
}

function drawMeadows(surface: Surface, { left, top, right, bottom }: Bounds) {
  const hasBlades = surface.getTransform().a > BLADES;
  for (let u = -SURROUNDING_CELLS; u < PARK_SIDE + SURROUNDING_CELLS; u++)
    for (let v = -SURROUNDING_CELLS; v < PARK_SIDE + SURROUNDING_CELLS; v++) {
      const [x, y] = pkP(u, v);
      if (x < left - 2 * TW || x > right + 2 * TW || y < top - 2 * TH || y > bottom + 2 * TH) continue;
      const shade = CUR.w === 'snow' ? 0 : shadeOfWoods(u, v);
      if (shade) {
        surface.globalAlpha = shade;
        surface.drawImage(glowImg(16, 74, 30), x - 1.5 * TW, y - 1.5 * TH, 3 * TW, 3 * TH);
        surface.globalAlpha = 1;
      }
      if (!hasBlades) continue;
      diamond(surface, x, y, 1);
      grassTile(surface, PARK_START + u, PARK_START + v, x, y);
    }
}
