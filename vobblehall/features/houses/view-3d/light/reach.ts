import type { Instance } from '../instances.ts';
import type { Shape } from '../shape.ts';

/** Parts below or above these heights may touch walls, and cast no shade on the floor. */
const [RUG, SHOULDER] = [0.05, 0.9];
/** Half the thickness of a wall. */
const HALF_WALL = 0.075;

type Reach = readonly [x: number, z: number];

const cache = new WeakMap<Shape, Reach>();

/** Returns the distance from a piece's middle to its sides, after some quarter turns. */
export function reachOf(shape: Shape, quarters = 0): Reach {
  const [x, z] = cache.get(shape) ?? measure(shape);
  return quarters % 2 ? [z, x] : [x, z];
}

function measure(shape: Shape): Reach {
  const { position } = shape;
  let [x, z] = [0, 0];
  for (let at = 0; at < position.length; at += 3) {
    const up = position[at + 1] ?? 0;
    if (up < RUG || up > SHOULDER) continue;
    x = Math.max(x, Math.abs(position[at] ?? 0));
    z = Math.max(z, Math.abs(position[at + 2] ?? 0));
  }
  cache.set(shape, [x, z]);
  return [x, z];
}

/** Moves a piece off the walls of its cell. If two walls leave too little space, also makes it smaller. */
export function betweenWalls(copy: Instance, shape: Shape): Instance {
  if (!copy.rooms) return copy;
  const { hasWall } = copy.rooms;
  const [cellX, cellZ] = [Math.floor(copy.x), Math.floor(copy.z)];
  const [wide, deep] = reachOf(shape, copy.quarters);
  const walls = [
    hasWall(cellX, cellZ, 'v'),
    hasWall(cellX + 1, cellZ, 'v'),
    hasWall(cellX, cellZ, 'h'),
    hasWall(cellX, cellZ + 1, 'h'),
  ] as const;
  const room = 0.5 - HALF_WALL;
  const scale = Math.min(1, walls[0] && walls[1] ? room / wide : 1, walls[2] && walls[3] ? room / deep : 1);
  const limit = (at: number, cell: number, reach: number, before: boolean, after: boolean) => {
    const [least, most] = [cell + HALF_WALL + reach, cell + 1 - HALF_WALL - reach];
    if (before && at < least) return least;
    return after && at > most ? most : at;
  };
  return {
    ...copy,
    scale,
    x: limit(copy.x, cellX, scale * wide, walls[0], walls[1]),
    z: limit(copy.z, cellZ, scale * deep, walls[2], walls[3]),
  };
}
