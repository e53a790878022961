import { landTexture } from '../../../map/ground/ground-tiles.ts';
import { mkTex } from '../../../map/ground/textures.ts';
import { shadeGround } from '../../../map/light/ground-light.ts';
import { CUR, inLight } from '../../../map/light/light.ts';
import { type Part, paintedSquares } from '../../../map/pictures/painted-squares.ts';
import type { Point } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import type { View } from '../../../map/view/view.ts';
import { scatter } from './chance.ts';
import { drawBeacons, drawHills, drawMountains, drawSkyline } from './horizon.ts';
import { drawBush, drawFields, drawRock, drawTrees } from './scenery.ts';

type Surface = CanvasRenderingContext2D;

/** Fields and mountains, a snowy range, or a bay at night before a skyline. */
export type Setting = 'village' | 'snow' | 'neon';
/** A map's corners in world pixels: the farthest, the right one, the nearest, the left one. */
export type Corners = readonly [Point, Point, Point, Point];

interface Thing {
  kind: 'sky' | 'trees' | 'field' | 'bush' | 'rock';
  x: number;
  y: number;
  h: number;
}

/** From further away, the land is drawn in larger pieces. */
const NEAR = 0.45;
/** In light mode nothing is drawn from further away than that. */
const FARTHEST_LIGHT = 0.3;

/**
 * The land around a map that would else float in empty colour. A world calls the result in each frame, when its own
 * ground has been drawn: nothing is drawn on that. `scale` suits it to a map with larger trees than the city's.
 */
export function landAround(setting: Setting, corners: Corners, scale = 1) {
  const squares = paintedSquares((surface, part) => {
    const light = setting === 'neon' ? { ...CUR, day: 0, night: 1 } : CUR;
    inLight(setting === 'snow' ? { ...light, w: 'snow' } : light, () =>
      paint(surface, setting, corners, part, scale),
    );
  });
  return (surface: Surface, view: View) => {
    if (ZEZO.lq && view.zoom < FARTHEST_LIGHT) return;
    squares(surface, view);
    if (setting === 'neon') drawNight(surface, corners, view);
  };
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

function paint(surface: Surface, setting: Setting, corners: Corners, part: Part, scale: number) {
  const { left, top, right, bottom } = part;
  const zoom = Math.min(ZEZO.zoom, surface.getTransform().a);
  const cell = cellAt(zoom * scale);
  const things = thingsIn(setting, corners, part, cell * scale);
  clipAround(surface, corners, part);
  if (setting === 'neon') drawBay(surface, corners, part);
  else {
    surface.fillStyle = setting === 'snow' ? mkTex().snow : landTexture();
    surface.fillRect(left, top, right - left, bottom - top);
    // They lie in the ground's own light.
    draw(things.filter(({ kind }) => kind === 'field'));
    surface.beginPath();
    surface.rect(left, top, right - left, bottom - top);
    shadeGround(surface);
  }
  if (setting === 'village') drawHills(surface, corners[0][1], left, right);
  if (setting === 'snow') drawMountains(surface, corners[0][1], left, right);
  draw(things.filter(({ kind }) => kind !== 'field'));

  function draw(these: Thing[]) {
    for (const thing of these) {
      surface.save();
      surface.translate(thing.x, thing.y);
      surface.scale(scale, scale);
      drawThing(surface, setting, { ...thing, x: 0, y: 0 }, cell);
      surface.restore();
    }
  }
}

function cellAt(zoom: number) {
  return zoom < NEAR ? 150 : 95;
}

/** What lies in a part of the land and reaches into it, from back to front. */
function thingsIn(setting: Setting, corners: Corners, { left, top, right, bottom }: Part, cell: number) {
  const things: Thing[] = [];
  for (let gx = Math.floor((left - 200) / cell); gx <= Math.ceil((right + 200) / cell); gx++)
    for (let gy = Math.floor((top - 60) / cell); gy <= Math.ceil((bottom + 260) / cell); gy++) {
      const h = scatter(gx, gy);
      const x = (gx + 0.5) * cell + (h % 40) - 20;
      const y = (gy + 0.5) * cell + (Math.floor(h / 8) % 30) - 15;
      const kind = isInside(x, y, widened(corners)) ? null : kindAt(setting, corners, x, y, h);
      if (kind) things.push({ kind, x, y, h });
    }
  return things.sort((one, other) => one.y - other.y);
}

function kindAt(
  setting: Setting,
  [farthest, right, nearest]: Corners,
  x: number,
  y: number,
  h: number,
): Thing['kind'] | null {
  if (setting === 'neon') return isInBay(x, y, right, nearest) ? null : 'sky';
  const share = h % 100;
  if (share < 46) return 'trees';
  // On the slopes of the mountains only forests hold.
  if (y > farthest[1] - 300 && y < farthest[1] + 140) return null;
  if (share < 62) return setting === 'snow' ? null : 'field';
  if (share < 70) return 'bush';
  return setting === 'snow' && share < 76 ? 'rock' : null;
}

function isInBay(x: number, y: number, [rx, ry]: Point, [bx, by]: Point) {
  return (x - rx) * (by - ry) - (y - ry) * (bx - rx) < 0 && x > bx - 120;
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

function drawThing(surface: Surface, setting: Setting, { kind, x, y, h }: Thing, cell: number) {
  const isSnowy = setting === 'snow';
  if (kind === 'sky') drawSkyline(surface, x, y, h);
  else if (kind === 'trees') drawTrees(surface, x, y, h, (cell > 100 ? 4 : 2) + (h % 3), isSnowy);
  else if (kind === 'field') drawFields(surface, x, y, 1.5 * cell, h);
  else if (kind === 'bush') drawBush(surface, x, y, isSnowy);
  else drawRock(surface, x, y);
}

function drawBay(surface: Surface, [, [rx, ry], [bx, by]]: Corners, { left, top, right, bottom }: Part) {
  surface.fillStyle = '#0a0c1c';
  surface.fillRect(left, top, right - left, bottom - top);
  const edge = Math.max(right, rx) + 600;
  const floor = Math.max(bottom, by) + 600;
  surface.beginPath();
  for (const [x, y] of [
    [rx, ry],
    [edge, ry - 0.5 * (edge - rx)],
    [edge, floor],
    [bx - 200, floor],
    [bx, by],
  ] as const)
    surface.lineTo(x, y);
  surface.fillStyle = '#050916';
  surface.fill();
}

/** What moves at night: ripples in the bay, and the lights on the roofs. */
function drawNight(surface: Surface, corners: Corners, view: View) {
  const [, [rx, ry]] = corners;
  const inner = widened(corners);
  surface.strokeStyle = 'rgba(120,90,255,.25)';
  surface.lineWidth = 1;
  surface.beginPath();
  for (let ripple = 0; ripple < 40; ripple++) {
    const [x, y] = [rx + (scatter(ripple, 1) % 900), ry + (scatter(1, ripple) % 700)];
    const strength = Math.sin(1.5 * view.seconds + ripple);
    if (strength <= 0.2 || isInside(x, y, inner)) continue;
    surface.moveTo(x - 6 - 6 * strength, y);
    surface.lineTo(x + 6 + 6 * strength, y);
  }
  surface.stroke();
  surface.save();
  clipAround(surface, corners, view);
  for (const { x, y, h } of thingsIn('neon', corners, view, cellAt(view.zoom)))
    drawBeacons(surface, x, y, h, view.seconds);
  surface.restore();
}
