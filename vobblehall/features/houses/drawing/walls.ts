import type { Wall } from '../../../../records/houses/house-design.ts';
import { lamplit } from '../../../map/buildings/custom-house/house-cells.ts';
import type { Corner } from '../../../map/buildings/custom-house/house-roof.ts';
import type { Rgb } from '../../../map/light/colours.ts';
import { CUR } from '../../../map/light/light.ts';
import { line, type Point, type Surface } from '../../../map/shapes/paint.ts';
import { at } from './grid.ts';
import { isEvening, LEAF, OPENINGS, type OpeningLook, type Panel, type Span } from './openings.ts';
import { block, patch, scaleOf } from './solid.ts';
import { drawOnWall } from './works.ts';

/** The scale from which the boards of a wall are drawn. */
const BOARDS_FROM = 0.45;
/** The height of a board, in pixels. */
const BOARD = 6;
/** The thickness of walls, in cells. */
const WALL_THICKNESS = 0.13;
const TRIM: Rgb = [252, 249, 243];
const STONE: Rgb = [164, 156, 150];
const PANE: Rgb = [150, 206, 230];

interface WallLook extends Partial<OpeningLook> {
  height: number;
  /** The height of the floor that it stands on. */
  base: number;
  colour: Rgb;
  opening?: string | undefined;
  /** The id of the picture on the wall. */
  work?: number | undefined;
  /** Whether the wall ends at a corner of the house, on its left and on its right. */
  corners: readonly [boolean, boolean];
  /** Whether it is seen from a room. */
  isInside?: boolean;
}

export function drawWall(surface: Surface, [x, y, direction]: Wall, look: WallLook) {
  const { height, base, colour, opening, work, corners, isInside } = look;
  const isAlongX = direction === 'h';
  const light = isAlongX ? 1 : 0.78;
  const on = (share: number, up: number, out = 0): Point =>
    isAlongX ? at(x + share, y + out, base + up * height) : at(x + out, y + 1 - share, base + up * height);
  const panel: Panel = (paint, [from, to], [low, high]) => {
    surface.fillStyle = paint;
    surface.beginPath();
    for (const corner of [on(from, low), on(to, low), on(to, high), on(from, high)])
      surface.lineTo(...corner);
    surface.fill();
  };
  // Overlaps the next wall, which is drawn later, so that there is no gap.
  const over = 2 / (32 * scaleOf(surface));
  const whole: Span = [isAlongX || corners[0] ? 0 : -over, !isAlongX || corners[1] ? 1 : 1 + over];
  const isNear = scaleOf(surface) > BOARDS_FROM;
  panel(lamplit(colour, light), whole, [0, 1]);
  if (isInside) panel(lamplit(TRIM, 0.9 * light), whole, [0, 0.06]);
  else drawSiding(panel, whole, light, isNear, look);
  const { accent, isLit = true, hasBox = false } = look;
  if (opening === 'artw') drawOnWall(surface, work, on);
  else if (opening)
    OPENINGS[opening]?.({ surface, panel, on, light, accent, isLit, hasBox: hasBox && isNear });
}

/** Draws boards between a stone base and the shade of the eaves, with white trim at the corners. */
function drawSiding(
  panel: Panel,
  whole: Span,
  light: number,
  isNear: boolean,
  { height, base, colour, corners }: WallLook,
) {
  const joint = lamplit(colour, 0.9 * light);
  for (let up = BOARD; isNear && up < height - 2; up += BOARD)
    panel(joint, whole, [up / height, (up + 1.1) / height]);
  panel(`rgba(40,30,70,${0.13 - 0.05 * CUR.night})`, whole, [0.86, 1]);
  const foot = base ? 0.06 : 0.09;
  panel(lamplit(base ? TRIM : STONE, light), whole, [0, foot]);
  if (corners[0]) panel(lamplit(TRIM, light), [0, 0.075], [foot, 1]);
  if (corners[1]) panel(lamplit(TRIM, light), [0.925, 1], [foot, 1]);
}

interface Attic {
  /** The height of the wall below. */
  height: number;
  walls: Rgb;
  light: number;
  /** Pixels that the roof rises for each cell. */
  pitch: number;
  riseOf(u: number, v: number): number;
}

/** Draws the wall below a gable, above one cell, with a small window under the ridge. */
export function drawAttic(
  surface: Surface,
  corners: readonly [Corner, Corner, Corner],
  { height, walls, light, pitch, riseOf }: Attic,
) {
  if (corners.every(([, , rise]) => !rise)) return;
  const pointAt = ([u, v]: Corner, up: number) => at(u, v, height + up);
  const [from, , to] = corners;
  patch(
    surface,
    lamplit(walls, light),
    pointAt(from, -1),
    ...corners.map((corner) => pointAt(corner, pitch * corner[2])),
    pointAt(to, -1),
  );
  if (scaleOf(surface) > BOARDS_FROM)
    for (const [index, start] of corners.slice(0, 2).entries()) {
      const end = corners[index + 1] as Corner;
      const [low, high] = start[2] < end[2] ? [start, end] : [end, start];
      for (let up = BOARD; up < pitch * high[2]; up += BOARD) {
        const share = Math.max(0, (up / pitch - low[2]) / (high[2] - low[2] || 1));
        const edge: Corner = [low[0] + share * (high[0] - low[0]), low[1] + share * (high[1] - low[1]), 0];
        line(surface, lamplit(walls, 0.9 * light), 1.1, pointAt(edge, up), pointAt(high, up));
      }
    }
  // Draws the window once for each gable, when both sides of its top have been drawn.
  const [alongU, alongV] = [Math.sign(to[0] - from[0]), Math.sign(to[1] - from[1])];
  const top = alongU ? from : to;
  const isTop = (corner: Corner) =>
    corner[2] > 1.2 &&
    riseOf(corner[0] - alongU / 2, corner[1] - alongV / 2) < corner[2] &&
    riseOf(corner[0] + alongU / 2, corner[1] + alongV / 2) < corner[2];
  const apex = [corners[1], top].find(isTop);
  if (!apex) return;
  const [u, v] = apex;
  const panel = (colour: string, half: number, low: number, high: number) =>
    patch(
      surface,
      colour,
      at(u - alongU * half, v - alongV * half, height + low),
      at(u + alongU * half, v + alongV * half, height + low),
      at(u + alongU * half, v + alongV * half, height + high),
      at(u - alongU * half, v - alongV * half, height + high),
    );
  panel(lamplit(TRIM, light), 0.25, 2, 18);
  panel(isEvening() ? '#ffb54d' : lamplit([92, 138, 176], light), 0.18, 5, 15);
  panel(lamplit(TRIM, light), 0.015, 3, 17);
}

const RAILING = 17;

export function drawRailing(surface: Surface, [x, y]: Point, [toX, toY]: Point, base: number) {
  const [u, v] = [Math.max(x, toX), Math.max(y, toY)];
  const isAlongX = y !== toY;
  const light = isAlongX ? 1 : 0.8;
  const on = (share: number, up: number) =>
    isAlongX ? at(u + share, v, base + up) : at(u, v + share, base + up);
  if (isAlongX ? toY > y : toX > x)
    patch(surface, lamplit(TRIM, 0.85 * light), on(0, 0), on(1, 0), on(1, -5), on(0, -5));
  for (let post = 0; post < 6; post++)
    line(surface, lamplit(TRIM, 0.9 * light), post ? 1.2 : 2.6, on(post / 6, 0), on(post / 6, RAILING));
  line(surface, lamplit(TRIM, 1.04 * light), 2.6, on(0, RAILING), on(1, RAILING));
}

/** Draws a low wall, so that players can look into the rooms. Doors are only a step. */
export function drawLowWall(
  surface: Surface,
  [x, y, direction]: Wall,
  { height, base, colour, opening }: Pick<WallLook, 'height' | 'base' | 'colour' | 'opening'>,
) {
  const half = WALL_THICKNESS / 2;
  const box =
    direction === 'h'
      ? ([x - half, y - half, x + 1 + half, y + half] as const)
      : ([x - half, y - half, x + half, y + 1 + half] as const);
  if (opening === 'door' || opening === 'door2' || opening === 'garage') {
    block(surface, opening === 'garage' ? TRIM : LEAF, box, [base, base + 1]);
    return;
  }
  const high = base + height;
  block(surface, opening === 'glass' ? PANE : colour, box, [base, high]);
  block(surface, opening && opening !== 'artw' ? PANE : TRIM, box, [high, high]);
}
