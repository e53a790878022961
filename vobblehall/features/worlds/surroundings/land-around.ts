import { landTexture } from '../../../map/ground/ground-tiles.ts';
import type { Rgb } from '../../../map/light/colours.ts';
import { MOONLIT, shadedGround, shadeGround } from '../../../map/light/ground-light.ts';
import { CUR } from '../../../map/light/light.ts';
import { type Bounds, cachedLayer } from '../../../map/pictures/cached-layer.ts';
import type { Point, Surface } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import type { View } from '../../../map/view/view.ts';
import { scatter } from './chance.ts';
import { drawField, drawHedges, type Field, fieldsIn, interpolate, isOnField, isWithin } from './farmland.ts';
import { drawHills } from './horizon.ts';
import { drawBush, drawTrees } from './scenery.ts';

/** The farthest, right, nearest and left corner of a map, in world pixels. */
export type Corners = readonly [Point, Point, Point, Point];

interface Thing {
  kind: 'trees' | 'tree' | 'bush';
  x: number;
  y: number;
  h: number;
}

/** Below this zoom, trees stand in fewer and larger groups. */
const DETAIL_ZOOM = 0.45;
/** Below this zoom, low graphics only fill the land with a colour. */
const MIN_LOW_GRAPHICS_ZOOM = 0.3;
const GRASS: Rgb = [104, 178, 62];
const SNOW: Rgb = [238, 243, 250];

/**
 * Draws fields, woods and hills around a map. Call the result in each frame, after the map's own ground, which it
 * doesn't cover. `scale` adjusts it to maps whose trees are larger than the city's.
 */
export function landAround(corners: Corners, scale = 1) {
  const paintPart = (surface: Surface, part: Bounds) => paint(surface, corners, part, scale);
  const layer = cachedLayer(paintPart, paintPart);
  return (surface: Surface, view: View) => {
    if (ZEZO.lq && view.zoom < MIN_LOW_GRAPHICS_ZOOM) fillPlain(surface, view);
    else layer(surface, view);
  };
}

function fillPlain(surface: Surface, { left, top, right, bottom }: Bounds) {
  surface.fillStyle = `rgb(${shadedGround(CUR.w === 'snow' ? SNOW : GRASS, MOONLIT)})`;
  surface.fillRect(left, top, right - left, bottom - top);
}

/** Excludes the map itself. */
function clipAround(surface: Surface, corners: Corners, { left, top, right, bottom }: Bounds) {
  surface.beginPath();
  surface.rect(left, top, right - left, bottom - top);
  corners.forEach(([x, y], index) => {
    if (index) surface.lineTo(x, y);
    else surface.moveTo(x, y);
  });
  surface.closePath();
  surface.clip('evenodd');
}

function paint(surface: Surface, corners: Corners, part: Bounds, scale: number) {
  const { left, top, right, bottom } = part;
  const zoom = Math.min(ZEZO.zoom, surface.getTransform().a);
  const cell = cellAt(zoom * scale);
  const reaching = { left: left - 200, top: top - 60, right: right + 200, bottom: bottom + 260 };
  // Fields grow less than trees.
  const wider = Math.sqrt(scale);
  const fields = fieldsIn(corners, reaching, wider);
  clipAround(surface, corners, part);
  surface.fillStyle = landTexture();
  surface.fillRect(left, top, right - left, bottom - top);
  // Drawn before the ground is shaded, like the grass.
  const visible = fields.filter((field) => isWithin(field, part));
  for (const field of visible) drawField(surface, field, wider);
  drawHedges(surface, visible, wider);
  surface.beginPath();
  surface.rect(left, top, right - left, bottom - top);
  shadeGround(surface, MOONLIT);
  drawHills(surface, corners[0][1], left, right);
  const plants = [...thingsIn(corners, reaching, cell * scale, fields), ...fields.flatMap(treesBeside)];
  for (const { kind, x, y, h } of plants.sort((one, other) => one.y - other.y)) {
    surface.save();
    surface.translate(x, y);
    surface.scale(scale, scale);
    if (kind === 'bush') drawBush(surface, 0, 0);
    else drawTrees(surface, 0, 0, h, kind === 'tree' ? 1 : (cell > 100 ? 4 : 2) + (h % 3));
    surface.restore();
  }
}

function cellAt(zoom: number) {
  return zoom < DETAIL_ZOOM ? 150 : 95;
}

function thingsIn(
  corners: Corners,
  { left, top, right, bottom }: Bounds,
  cell: number,
  fields: readonly Field[],
) {
  const plants: Thing[] = [];
  for (let gx = Math.floor(left / cell); gx <= Math.ceil(right / cell); gx++)
    for (let gy = Math.floor(top / cell); gy <= Math.ceil(bottom / cell); gy++) {
      const h = scatter(gx, gy);
      // Offset, so that no rows are visible.
      const x = (gx + 0.5 + (gy % 2) / 2) * cell + (h % 40) - 20;
      const y = (gy + 0.5 + ((Math.floor(h / 8) % 30) - 15) / 32) * cell;
      const kind = kindAt(h);
      if (!kind || isInside(x, y, widen(corners)) || isOnField([x, y], fields)) continue;
      plants.push({ kind, x, y, h });
    }
  return plants;
}

/** Some trees in the hedges behind a field. */
function treesBeside({ ground: [farthest, right, , left], h }: Field): Thing[] {
  return [right, left].flatMap((end, side) => {
    const share = ((h >> side) % 10) / 10;
    const [x, y] = interpolate(farthest, end, share);
    return (h + side) % 3 ? [{ kind: 'tree', x, y, h: h + side }] : [];
  });
}

function kindAt(h: number): Thing['kind'] | null {
  const share = h % 100;
  if (share < 46) return 'trees';
  return share >= 62 && share < 70 ? 'bush' : null;
}

function widen(corners: Corners) {
  const [x, y] = [(corners[0][0] + corners[2][0]) / 2, (corners[0][1] + corners[2][1]) / 2];
  return corners.map(([cx, cy]): Point => [x + 1.04 * (cx - x), y + 1.04 * (cy - y)]);
}

function isInside(x: number, y: number, corners: readonly Point[]) {
  const sides = corners.map(([x0, y0], index) => {
    const [x1, y1] = corners[(index + 1) % 4] as Point;
    return Math.sign((x1 - x0) * (y - y0) - (y1 - y0) * (x - x0));
  });
  return !(sides.includes(1) && sides.includes(-1));
}
