/** Parses plans of houses, which are drawn with a letter for each cell. */
import type { HouseLevel, Item, Opening, Wall } from '../../records/houses/house-design.ts';

const floors: Record<string, string> = {
  w: 'f_wood',
  t: 'f_tile',
  c: 'f_carpet',
  m: 'f_marble',
  d: 'f_deck',
  s: 'f_stone',
};

/** Has no floor, as the stairs come up here. */
const STAIRWELL = 'o';

function isRoom(cell: string) {
  return cell === STAIRWELL || 'wtcm'.includes(cell);
}

function hasWallBetween(one: string, other: string) {
  if (isRoom(one) && isRoom(other)) return one !== other && one !== STAIRWELL && other !== STAIRWELL;
  return isRoom(one) || isRoom(other);
}

function wallsOf(plan: string[]) {
  const at = (x: number, y: number) => plan[y]?.[x] ?? '.';
  const walls: Wall[] = [];
  for (let y = 0; y <= 10; y++)
    for (let x = 0; x <= 10; x++) {
      if (hasWallBetween(at(x, y), at(x, y - 1))) walls.push([x, y, 'h']);
      if (hasWallBetween(at(x, y), at(x - 1, y))) walls.push([x, y, 'v']);
    }
  return walls;
}

/**
 * `plan` has a line for each row of the lot, from the back to the street. Letters name floors: `d` a deck, `s` stones.
 */
export function floor(plan: string[], openings: Opening[], things: Item[]): HouseLevel {
  const cells = plan.flatMap((row, y) => [...row].map((cell, x) => ({ x, y, code: floors[cell] })));
  return {
    w: wallsOf(plan),
    o: openings,
    f: cells.flatMap(({ x, y, code }) => (code ? [[x, y, code]] : [])),
    g: things,
  };
}

const pieces: Record<string, [code: string, turn?: number, model?: string]> = {
  T: ['tree'],
  P: ['t_pine'],
  A: ['t_palm'],
  b: ['t_bush'],
  f: ['flowers'],
  h: ['d_hedge'],
  p: ['d_planter'],
  n: ['d_bench'],
  N: ['d_bench', 3],
  F: ['fountain'],
  O: ['pool'],
  Y: ['d_playground'],
  G: ['d_gazebo'],
  S: ['d_sculpture'],
  l: ['lamp'],
  q: ['g_bbq'],
  r: ['g_tramp'],
  u: ['g_sunbed'],
  U: ['g_sunbed', 3],
  '-': ['g_fence'],
  '|': ['g_fence', 3],
  C: ['g_car', 1, 'suv'],
  V: ['g_car', 1, 'pickup'],
  H: ['g_car', 1, 'hatch'],
};

/** Parses a garden plan, with a letter for each piece. */
export function garden(...plan: string[]): Item[] {
  return plan.flatMap((row, y) =>
    [...row].flatMap((letter, x): Item[] => {
      const [code, turn = 0, model] = pieces[letter] ?? [];
      if (!code) return [];
      return [model ? [x, y, code, turn, model] : [x, y, code, turn]];
    }),
  );
}

/**
 * Like `floor`, with a window in every outer wall that has no other opening, as the city shows houses from all sides.
 */
export function sunnyFloor(plan: string[], openings: Opening[], things: Item[] = []): HouseLevel {
  const level = floor(plan, openings, things);
  const at = (x: number, y: number) => plan[y]?.[x] ?? '.';
  const isOuter = ([x, y, direction]: Wall) =>
    isRoom(at(x, y)) !== isRoom(direction === 'h' ? at(x, y - 1) : at(x - 1, y));
  const isFree = ([x, y, direction]: Wall) =>
    !openings.some(([ox, oy, od]) => ox === x && oy === y && od === direction);
  const windows = (level.w ?? [])
    .filter((wall) => isOuter(wall) && isFree(wall))
    .map(([x, y, direction]): Opening => [x, y, direction, 'window']);
  return { ...level, o: [...openings, ...windows] };
}
