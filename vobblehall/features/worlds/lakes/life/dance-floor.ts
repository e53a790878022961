import { type HouseDesign, SIDE } from '../../../../../records/houses/house-design.ts';

/** Cells along each side. */
export const FLOOR = 3;
/** Rows of grass in front of every lot, and the column of the driveway across them. */
const MEADOW = 2;
const DRIVEWAY = 4;
const OUTDOOR_FLOORS = new Set(['f_deck', 'f_stone']);

const cache = new WeakMap<HouseDesign, [x: number, y: number]>();

/** Returns the corner of the free square that is closest to the viewer. */
export function danceFloor(design: HouseDesign) {
  const corner = cache.get(design) ?? freeSquare(design);
  cache.set(design, corner);
  return corner;
}

/** Prefers the garden to the grass in front of it. */
function freeSquare({ f = [], g = [] }: HouseDesign): [x: number, y: number] {
  const rooms = f.filter(([, , code]) => !OUTDOOR_FLOORS.has(code));
  const occupied = new Set([...rooms, ...g].map(([x, y]) => `${x},${y}`));
  for (let row = SIDE; row < SIDE + MEADOW; row++) occupied.add(`${DRIVEWAY},${row}`);
  const places = Array.from({ length: (SIDE + MEADOW - FLOOR + 1) * (SIDE - FLOOR + 1) }, (_, index) => ({
    x: index % (SIDE - FLOOR + 1),
    y: Math.floor(index / (SIDE - FLOOR + 1)),
  }));
  const cells = Array.from({ length: FLOOR ** 2 }, (_, cell) => [cell % FLOOR, Math.floor(cell / FLOOR)]);
  const free = places.filter(({ x, y }) =>
    cells.every(([across = 0, down = 0]) => !occupied.has(`${x + across},${y + down}`)),
  );
  const beyond = ({ y }: { y: number }) => Math.max(0, y + FLOOR - SIDE);
  free.sort((one, other) => beyond(one) - beyond(other) || other.x + other.y - one.x - one.y);
  const [best = { x: SIDE - FLOOR, y: SIDE + MEADOW - FLOOR }] = free;
  return [best.x, best.y];
}
