import { type CellKind, vAt } from '../../../../../records/worlds/village/grid.ts';
import { VN, VO, vLots } from '../../../../../records/worlds/village/layout.ts';
import { grassTile } from '../../../../map/ground/grass.ts';
import { landTexture } from '../../../../map/ground/ground-tiles.ts';
import { glowImg } from '../../../../map/light/glow.ts';
import { MOONLIT, shadeGround } from '../../../../map/light/ground-light.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Bounds } from '../../../../map/pictures/cached-layer.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import { gNoise } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { diamond } from '../../../../map/shapes/plot-shape.ts';
import { clearOutside } from '../../rotatable-grid.ts';
import { GROUND, onGround, vP } from '../places.ts';
import { drawFields } from './fields.ts';
import { drawFootpaths } from './footpaths.ts';
import { lightLanes } from './lanterns.ts';
import { drawLot } from './lots.ts';
import { drawExits, drawLanes, drawRoads, drawStrip } from './roads.ts';
import { drawLake } from './water.ts';

/** Cells without grass. */
const BARE_CELLS = new Set<CellKind>(['r', 'w', 'f', 'a']);
/** The scale from which blades of grass are visible. */
const BLADES = 0.5;

export function paintGround(surface: Surface, part: Bounds) {
  surface.fillStyle = landTexture();
  surface.fillRect(part.left, part.top, part.right - part.left, part.bottom - part.top);
  drawMeadows(surface, part);
  onGround(surface, () => {
    drawFields(surface, part);
    drawLake(surface);
    drawFootpaths(surface);
    drawRoads(surface);
    for (const lot of vLots()) drawLot(surface, part, lot);
    drawLanes(surface, part);
  });
  drawStrip(surface);
  surface.beginPath();
  surface.rect(part.left, part.top, part.right - part.left, part.bottom - part.top);
  shadeGround(surface, MOONLIT);
  lightLanes(surface);
  clearOutside(surface, GROUND);
  surface.globalCompositeOperation = 'destination-over';
  onGround(surface, () => drawExits(surface));
  surface.globalCompositeOperation = 'source-over';
}

function drawMeadows(surface: Surface, { left, top, right, bottom }: Bounds) {
  const hasBlades = surface.getTransform().a > BLADES;
  for (let u = 0; u < VN; u++)
    for (let v = 0; v < VN; v++) {
      const [x, y] = vP(u, v);
      // The shade of trees reaches two cells far.
      if (x < left - 2 * TW || x > right + 2 * TW || y < top - 2 * TH || y > bottom + 2 * TH) continue;
      const kind = vAt(u, v);
      if (BARE_CELLS.has(kind)) continue;
      if (!kind && CUR.w !== 'snow') shadeWoods(surface, u, v, x, y);
      if (!hasBlades) continue;
      diamond(surface, x, y, 1);
      grassTile(surface, VO + u, VO + v, x, y);
    }
}

/** Fades towards the edges of the map, where the land continues. */
function shadeWoods(surface: Surface, u: number, v: number, x: number, y: number) {
  const inside = Math.min(u, v, VN - 1 - u, VN - 1 - v) / 4;
  const shade = Math.min(1, inside) * (gNoise(1.6 * u, 1.6 * v) - 0.45);
  if (shade <= 0) return;
  surface.globalAlpha = 0.5 * shade;
  surface.drawImage(glowImg(16, 74, 30), x - 1.5 * TW, y - 1.5 * TH, 3 * TW, 3 * TH);
  surface.globalAlpha = 1;
}
