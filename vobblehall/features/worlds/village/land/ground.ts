import { type CellKind, vAt } from '../../../../../records/worlds/village/grid.ts';
import { VN, VO, vLots } from '../../../../../records/worlds/village/layout.ts';
import { grassTile } from '../../../../map/ground/grass.ts';
import { landTexture } from '../../../../map/ground/ground-tiles.ts';
import { glowImg } from '../../../../map/light/glow.ts';
import { MOONLIT, shadeGround } from '../../../../map/light/ground-light.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Part } from '../../../../map/pictures/cached-layer.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import { gNoise } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { diamond } from '../../../../map/shapes/plot-shape.ts';
import { cutOut } from '../../turning-grid.ts';
import { GROUND, onGround, vP } from '../places.ts';
import { drawFields } from './fields.ts';
import { drawFootpaths } from './footpaths.ts';
import { lightLanes } from './lanterns.ts';
import { drawLot } from './lots.ts';
import { drawLake } from './water.ts';
import { drawExits, drawLanes, drawRoads, drawStrip } from './ways.ts';

/** Cells without grass. */
const BARE = new Set<CellKind>(['r', 'w', 'f', 'a']);
/** From further away nobody sees single blades of grass. */
const BLADES = 0.5;

/** Paints meadows, fields, gardens, water and ways in the light of the moment. */
export function paintGround(surface: Surface, part: Part) {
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
  cutOut(surface, GROUND);
  surface.globalCompositeOperation = 'destination-over';
  onGround(surface, () => drawExits(surface));
  surface.globalCompositeOperation = 'source-over';
}

/** The ground is darker where trees stand thickly, and full of flowers elsewhere. */
function drawMeadows(surface: Surface, { left, top, right, bottom }: Part) {
  const hasBlades = surface.getTransform().a > BLADES;
  for (let u = 0; u < VN; u++)
    for (let v = 0; v < VN; v++) {
      const [x, y] = vP(u, v);
      // As far as the shade of a tree reaches.
      if (x < left - 2 * TW || x > right + 2 * TW || y < top - 2 * TH || y > bottom + 2 * TH) continue;
      const kind = vAt(u, v);
      if (BARE.has(kind)) continue;
      if (!kind && CUR.w !== 'snow') shadeWoods(surface, u, v, x, y);
      if (!hasBlades) continue;
      diamond(surface, x, y, 1);
      grassTile(surface, VO + u, VO + v, x, y);
    }
}

/** Softly, and not at the edges of the map, where the land goes on. */
function shadeWoods(surface: Surface, u: number, v: number, x: number, y: number) {
  const inside = Math.min(u, v, VN - 1 - u, VN - 1 - v) / 4;
  const shade = Math.min(1, inside) * (gNoise(1.6 * u, 1.6 * v) - 0.45);
  if (shade <= 0) return;
  surface.globalAlpha = 0.5 * shade;
  surface.drawImage(glowImg(16, 74, 30), x - 1.5 * TW, y - 1.5 * TH, 3 * TW, 3 * TH);
  surface.globalAlpha = 1;
}
