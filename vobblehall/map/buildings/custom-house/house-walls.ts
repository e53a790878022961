import type { Rgb } from '../../light/colours.ts';
import { CUR } from '../../light/light.ts';
import { line, type Point, type Surface } from '../../shapes/paint.ts';
import { at, face, isRoom, lamplit, type Plan } from './house-cells.ts';

export const FLOOR = 7.5;
const WOOD: Rgb = [122, 62, 40];
const FRAME: Rgb = [255, 250, 240];

export interface Walls {
  colour: Rgb;
  floors: number;
  hasNeon: boolean;
}

/** A wall on the screen, and its brightness. */
interface Side {
  from: readonly [u: number, v: number];
  to: readonly [u: number, v: number];
  light: number;
}

/** Draws the visible outer walls of a room. */
export function drawWalls(surface: Surface, plan: Plan, column: number, row: number, walls: Walls) {
  const hasDoor = (column + row) % 4 === 1;
  if (!isRoom(plan(column, row + 1))) {
    const side = { from: [column, row + 1], to: [column + 1, row + 1], light: 1 } as const;
    drawSide(surface, side, walls, 7 * column + 3 * row, hasDoor);
  }
  if (!isRoom(plan(column + 1, row))) {
    const side = { from: [column + 1, row + 1], to: [column + 1, row], light: 0.76 } as const;
    drawSide(surface, side, walls, 5 * column + 2 * row + 1, false);
  }
}

function drawSide(surface: Surface, side: Side, walls: Walls, seed: number, hasDoor: boolean) {
  const { floors, colour, hasNeon } = walls;
  const { light } = side;
  const height = FLOOR * floors;
  panel(surface, lamplit(colour, light), side, [0, 1], [0, height]);
  panel(surface, lamplit([96, 88, 92], light), side, [0, 1], [0, 0.9]);
  const isDark = CUR.night > 0.35;
  for (let floor = 0; floor < floors; floor++) {
    const foot = FLOOR * floor;
    if (floor) panel(surface, lamplit(colour, 0.86 * light), side, [0, 1], [foot - 0.2, foot + 0.4]);
    if (!floor && hasDoor) {
      panel(surface, lamplit(FRAME, light), side, [0.18, 0.82], [0, 5.7]);
      panel(surface, lamplit(WOOD, light), side, [0.27, 0.73], [0, 5.2]);
      continue;
    }
    const isLit = isDark && (seed + floor + floors) % 3 !== 0;
    const glass = isLit ? 'rgba(255,206,112,1)' : lamplit([104, 158, 204], light);
    if (isLit) panel(surface, 'rgba(255,180,80,.28)', side, [0.02, 0.98], [foot + 1.4, foot + 6.6]);
    panel(surface, lamplit(FRAME, light), side, [0.16, 0.84], [foot + 2, foot + 6]);
    panel(surface, glass, side, [0.25, 0.75], [foot + 2.5, foot + 5.6]);
  }
  // The eaves.
  panel(surface, lamplit(FRAME, 0.96 * light), side, [-0.04, 1.04], [height - 0.7, height + 0.1]);
  if (!hasNeon || CUR.night <= 0.3) return;
  line(surface, 'rgba(255,60,220,.9)', 0.8, on(side, 0, height - 0.3), on(side, 1, height - 0.3));
}

/** The point at a fraction of a wall's length, and at a height in pixels. */
function on({ from, to }: Side, share: number, height: number): Point {
  const along = (axis: 0 | 1) => from[axis] + (to[axis] - from[axis]) * share;
  return at(along(0), along(1), height);
}

type Span = readonly [from: number, to: number];

function panel(surface: Surface, colour: string, side: Side, [from, to]: Span, [low, high]: Span) {
  face(surface, colour, on(side, from, low), on(side, to, low), on(side, to, high), on(side, from, high));
}
