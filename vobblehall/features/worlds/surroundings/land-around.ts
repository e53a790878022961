import { landTexture } from '../../../map/ground/ground-tiles.ts';
import type { Rgb } from '../../../map/light/colours.ts';
import { shadedGround, shadeGround } from '../../../map/light/ground-light.ts';
import { CUR } from '../../../map/light/light.ts';
import { type Part, paintedSquares } from '../../../map/pictures/painted-squares.ts';
import type { Point, Surface } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import type { View } from '../../../map/view/view.ts';
import { scatter } from './chance.ts';
import { drawHills } from './horizon.ts';
import { drawBush, drawFields, drawTrees } from './scenery.ts';

/** A map's corners in world pixels: the farthest, the right one, the nearest, the left one. */
export type Corners = readonly [Point, Point, Point, Point];

interface Thing {
  kind: 'trees' | 'field' | 'bush';
  x: number;
  y: number;
  h: number;
}

/** From further away, the land is drawn in larger pieces. */
const NEAR = 0.45;
/** In light mode the land is of one colour from further away than that. */
const FARTHEST_LIGHT = 0.3;
const GRASS: Rgb = [104, 178, 62];
const SNOW: Rgb = [238, 243, 250];

/**
 * Fields, woods and hills around a map that would else float in empty colour. A world calls the result in each frame,
 * when its own ground has been drawn: nothing is drawn on that. `scale` suits it to a map with larger trees than the city's.
 */
export function landAround(corners: Corners, scale = 1) {
  const paintPart = (surface: Surface, part: Part) => paint(surface, corners, part, scale);
  const squares = paintedSquares(paintPart, paintPart);
  return (surface: Surface, view: View) => {
    if (ZEZO.lq && view.zoom < FARTHEST_LIGHT) fillPlain(surface, view);
    else squares(surface, view);
  };
}

function fillPlain(surface: Surface, { left, top, right, bottom }: Part) {
  surface.fillStyle = `rgb(${shadedGround(CUR.w === 'snow' ? SNOW : GRASS)})`;
  surface.fillRect(left, top, right - left, bottom - top);
}

/** Leaves out the map itself. */
function clipAround(surface: Surface, corners: Corners, { left, top, right, bottom }: Part) {
  surface.beginPath();
  surface.rect(left, top, right - left, bottom - top);
  corners.forEach(([x, y], index) => {
    if (index) surface.lineTo(x, y);
    else surface.moveTo(x, y);
  });
  surface.closePath();
  surface.clip('evenodd');
}

function paint(surface: Surface, corners: Corners, part: Part, scale: number) {
  const { left, top, right, bottom } = part;
  const zoom = Math.min(ZEZO.zoom, surface.getTransform().a);
  const cell = cellAt(zoom * scale);
  const things = thingsIn(corners, part, cell * scale);
  clipAround(surface, corners, part);
  surface.fillStyle = landTexture();
  surface.fillRect(left, top, right - left, bottom - top);
  // They lie in the ground's own light.
  draw(things.filter(({ kind }) => kind === 'field'));
  surface.beginPath();
  surface.rect(left, top, right - left, bottom - top);
  shadeGround(surface);
  drawHills(surface, corners[0][1], left, right);
  draw(things.filter(({ kind }) => kind !== 'field'));

  function draw(these: Thing[]) {
    for (const thing of these) {
      surface.save();
      surface.translate(thing.x, thing.y);
      surface.scale(scale, scale);
      drawThing(surface, { ...thing, x: 0, y: 0 }, cell);
      surface.restore();
    }
  }
}

function cellAt(zoom: number) {
  return zoom < NEAR ? 150 : 95;
}

/** What lies in a part of the land and reaches into it, from back to front. */
function thingsIn(corners: Corners, { left, top, right, bottom }: Part, cell: number) {
  const things: Thing[] = [];
  for (let gx = Math.floor((left - 200) / cell); gx <= Math.ceil((right + 200) / cell); gx++)
    for (let gy = Math.floor((top - 60) / cell); gy <= Math.ceil((bottom + 260) / cell); gy++) {
      const h = scatter(gx, gy);
      const x = (gx + 0.5) * cell + (h % 40) - 20;
      const y = (gy + 0.5) * cell + (Math.floor(h / 8) % 30) - 15;
      const kind = isInside(x, y, widened(corners)) ? null : kindAt(corners, y, h);
      if (kind) things.push({ kind, x, y, h });
    }
  return things.sort((one, other) => one.y - other.y);
}

function kindAt([farthest]: Corners, y: number, h: number): Thing['kind'] | null {
  const share = h % 100;
  if (share < 46) return 'trees';
  // On the slopes of the hills only forests hold.
  if (y > farthest[1] - 300 && y < farthest[1] + 140) return null;
  if (share < 62) return 'field';
  return share < 70 ? 'bush' : null;
}

function widened(corners: Corners) {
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

function drawThing(surface: Surface, { kind, x, y, h }: Thing, cell: number) {
  if (kind === 'trees') drawTrees(surface, x, y, h, (cell > 100 ? 4 : 2) + (h % 3));
  else if (kind === 'field') drawFields(surface, x, y, 1.5 * cell, h);
  else drawBush(surface, x, y);
}
