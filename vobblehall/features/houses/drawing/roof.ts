import type { RoofStyle } from '../../../../records/houses/house-design.ts';
import { face, lamplit } from '../../../map/buildings/house-cells.ts';
import { type Corner, slopes } from '../../../map/buildings/house-roof.ts';
import type { Rgb } from '../../../map/light/colours.ts';
import { CUR } from '../../../map/light/light.ts';
import { line, type Point, type Surface } from '../../../map/shapes/paint.ts';
import { at } from './grid.ts';
import { awayFrom, type Covers, EAVES, riseOver } from './roof-shape.ts';

/** How far a roof rises over each cell, in pixels. */
export const PITCH = 21;
const TRIM: Rgb = [250, 246, 238];
const SNOW: Rgb = [232, 238, 248];

interface Cover {
  covers: Covers;
  style: RoofStyle;
  /** Of the walls below. */
  height: number;
  tiles: Rgb;
  walls: Rgb;
}

/** Draws the part of a roof over one cell. */
export function lkRoof({ tiles: bare, ...rest }: Cover) {
  const cover = { ...rest, tiles: CUR.w === 'snow' ? SNOW : bare };
  const { covers, style, height, tiles, walls } = cover;
  if (style === 'flat') return (surface: Surface, x: number, y: number) => drawFlat(surface, cover, x, y);
  const riseOf = riseOver(covers, style);
  const point = ([u, v, rise]: Corner): Point => {
    const [dx, dy] = awayFrom(covers, u, v);
    return at(u + EAVES * dx, v + EAVES * dy, height + PITCH * (rise || (dx || dy ? -EAVES : 0)));
  };
  const drawCell = slopes({
    ...{ riseOf, point, tiles },
    drawRow(surface, [from, to], [nextFrom, nextTo]) {
      if (nextFrom[2] !== nextTo[2] || nextFrom[2] === from[2]) return;
      for (const share of [0, 1 / 3, 2 / 3])
        line(
          surface,
          'rgba(20,10,30,.13)',
          1,
          between(point(from), point(nextFrom), share),
          between(point(to), point(nextTo), share),
        );
    },
  });
  return (surface: Surface, x: number, y: number) => {
    const isFrontOpen = !covers(x, y + 1);
    const isRightOpen = !covers(x + 1, y);
    const edge = (u: number, v: number): Corner => [u, v, riseOf(u, v)];
    const front = [edge(x, y + 1), edge(x + 0.5, y + 1), edge(x + 1, y + 1)] as const;
    const right = [edge(x + 1, y + 1), edge(x + 1, y + 0.5), edge(x + 1, y)] as const;
    for (const [corners, isOpen, light] of [
      [front, isFrontOpen, 1],
      [right, isRightOpen, 0.78],
    ] as const) {
      if (!isOpen || corners.every(([, , rise]) => !rise)) continue;
      const top = corners.map(([u, v, rise]) => at(u, v, height + PITCH * rise));
      const [[u, v], , [toU, toV]] = corners;
      face(surface, lamplit(walls, 0.97 * light), at(u, v, height), ...top, at(toU, toV, height));
    }
    drawCell(surface, x, y);
    if (isFrontOpen) line(surface, lamplit(TRIM, 0.95), 2, ...front.map(point));
    if (isRightOpen) line(surface, lamplit(TRIM, 0.74), 2, ...right.map(point));
  };
}

function between([x, y]: Point, [toX, toY]: Point, share: number): Point {
  return [x + (toX - x) * share, y + (toY - y) * share];
}

function drawFlat(surface: Surface, { covers, height, tiles }: Cover, x: number, y: number) {
  const [u, v] = [x + 1, y + 1];
  face(
    surface,
    lamplit(tiles, (x + y) % 2 ? 1.02 : 0.98),
    at(x, y, height),
    at(u, y, height),
    at(u, v, height),
    at(x, v, height),
  );
  const rim = (light: number, from: Point, to: Point) => line(surface, lamplit(TRIM, light), 4, from, to);
  if (!covers(x, y - 1)) rim(0.82, at(x, y, height), at(u, y, height));
  if (!covers(x - 1, y)) rim(0.82, at(x, y, height), at(x, v, height));
  if (!covers(x, v)) rim(1, at(x, v, height), at(u, v, height));
  if (!covers(u, y)) rim(0.86, at(u, y, height), at(u, v, height));
}
