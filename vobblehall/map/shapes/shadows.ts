import { CUR } from '../light/light.ts';
import { TH, TW } from '../plots/grid.ts';
import { area, type Point, type Surface } from './paint.ts';

/** Draws the shadow of a block on a plot's diamond, scaled by `f`. */
export function castShadow(
  surface: Surface,
  x: number,
  y: number,
  f: number,
  h: number,
  alpha: number,
): void {
  if (!h) return;
  const hw = (TW / 2) * f;
  const hh = (TH / 2) * f;
  const base: Point[] = [
    [x - hw, y],
    [x, y + hh],
    [x + hw, y],
    [x, y - hh],
  ];
  const far = base.map(([a, b]): Point => [a + CUR.sdx * h, b + CUR.sdy * h]);
  area(surface, `rgba(0,8,0,${alpha.toFixed(3)})`, ...hull([...base, ...far]));
}

/** The convex hull. Sorts the given points in place. */
export function hull(points: Point[]): Point[] {
  points.sort(([ax, ay], [bx, by]) => ax - bx || ay - by);
  return [...chain(points), ...chain(points.toReversed())];
}

/** One side of the hull, without its last point, which starts the other side. */
function chain(points: Point[]): Point[] {
  const side: Point[] = [];
  for (const point of points) {
    while (side.length > 1 && !turnsLeft(side.at(-2) as Point, side.at(-1) as Point, point)) side.pop();
    side.push(point);
  }
  return side.slice(0, -1);
}

function turnsLeft([ax, ay]: Point, [bx, by]: Point, [cx, cy]: Point): boolean {
  return (bx - ax) * (cy - ay) - (by - ay) * (cx - ax) > 0;
}
