import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { sprDir } from '../../../../map/pictures/facings.ts';
import { spot } from '../../../../map/shapes/paint.ts';
import { facingOf, moverAt } from '../places.ts';

/** The second, the column, and the height above the ground in world pixels. */
const FLIGHT = [
  [0, 44, 0],
  [30, 44, 0],
  [33, 42.4, 0],
  [36, 38.4, 0],
  [38.5, 33.5, 0],
  [44, 18, 60],
  [53, -12, 190],
  [64, 76, 190],
  [73, 45.4, 0],
  [75, 40.5, 0],
  [78, 37, 0],
  [81, 36, 0],
  [95, 44, 0],
  [100, 44, 0],
] as const;
const ROW = 45.5;
/** From this second to the next entry, the plane is away. */
const LEAVES_AT = 53;

export function plane(seconds: number): Moving[] {
  const now = seconds % 100;
  const next = FLIGHT.findIndex(([at]) => at > now);
  const [to, from] = [FLIGHT[next], FLIGHT[next - 1]];
  if (!to || !from || from[0] === LEAVES_AT) return [];
  const share = (now - from[0]) / (to[0] - from[0]);
  const [u, up] = [from[1] + (to[1] - from[1]) * share, from[2] + (to[2] - from[2]) * share];
  const facing = facingOf(to[1] > from[1] ? 1 : -1, 0);
  return [
    moverAt(
      [u, ROW],
      (surface, x, y) => {
        spot(surface, 'rgba(0,20,40,.16)', x, y, 20, 6);
        sprDir(surface, 'plane_', facing, x, y - up);
      },
      // Flying planes are in front of everything.
      { nearer: up ? 99 : 0.3, height: up + 60 },
    ),
  ];
}
