/*
 * Checks which parts `lkHouse` draws, and in what order. The mocks add a name to `drawn` for each
 * floor, porch or wall, and the surface ignores what is done to it, so the tests compare names
 * instead of pixels. The list is shared, so each test empties it before drawing.
 */
import { expect, test, vi } from 'vitest';
import type { Floor, HouseDesign, Item, Wall } from '../../../../records/houses/house-design.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { lkHouse } from './house.ts';

let drawn: string[] = [];
// Vitest hoists these calls above the other code, so a factory may use `drawn` only within the
// functions it returns, which run later.
vi.mock('./floors.ts', () => ({ lkFloor: (_: Surface, [x, y]: Floor) => drawn.push(`floor ${x},${y}`) }));
vi.mock('./porch.ts', () => ({ drawPorch: () => drawn.push('porch') }));
vi.mock('./walls.ts', async (original) => ({
  ...(await original<object>()),
  // A wall becomes text with commas, such as `wall 0,2,h`.
  drawWall: (_: Surface, wall: Wall) => drawn.push(`wall ${wall}`),
}));

const surface = new Proxy({} as Surface, {
  get: (_, name) => (name === 'getTransform' ? () => ({ d: 1 }) : () => {}),
  // Without `true`, an assignment to the surface would throw in strict mode.
  set: () => true,
});

/**
 * `right` and `bottom` are the lines after the last cells: 0, 0, 2, 2 gives 8 walls around 4
 * cells.
 */
function around(left: number, top: number, right: number, bottom: number): Wall[] {
  const walls: Wall[] = [];
  for (let x = left; x < right; x++) walls.push([x, top, 'h'], [x, bottom, 'h']);
  for (let y = top; y < bottom; y++) walls.push([left, y, 'v'], [right, y, 'v']);
  return walls;
}

test('a tower has all its walls and its balcony over the roofs of lower wings', () => {
  const tower = { w: around(0, 0, 2, 2) };
  const balcony: Floor = [2, 1, 'f_deck'];
  drawn = [];
  const l3 = { ...tower, f: [balcony] };
  lkHouse(surface, { w: around(0, 0, 5, 5), l2: tower, l3, roof: { s: 'hip' } });
  // The tower's front walls, on the lines x = 2 and y = 2, with the wing's roof around them.
  const visible = ['wall 0,2,h', 'wall 1,2,h', 'wall 2,0,v', 'wall 2,1,v', 'floor 2,1'];
  expect(drawn).toEqual(expect.arrayContaining(visible));
});

test('a balcony hides what is below it, but nothing in front of it or on it', () => {
  const w = around(0, 0, 3, 2);
  // The rooms end at y = 2, so these 9 cells hang over the garden.
  const balcony = [2, 3, 4].flatMap((y) => [0, 1, 2].map((x): Floor => [x, y, 'f_deck']));
  const design: HouseDesign = {
    w,
    o: [[1, 2, 'h', 'door']],
    g: [
      [0, 2, 'below'],
      [1, 5, 'before'],
    ],
    l2: { w, f: balcony, g: [[1, 3, 'above']] },
  };
  drawn = [];
  lkHouse(surface, design, { drawItem: (_, [, , code]: Item) => void drawn.push(code) });
  // The balcony's floors at the back and at the very front.
  const [first, last] = [drawn.indexOf('floor 0,2'), drawn.indexOf('floor 2,4')];
  expect(drawn.indexOf('below')).toBeLessThan(first);
  expect(drawn.indexOf('porch')).toBeLessThan(drawn.indexOf('floor 1,2'));
  expect(drawn.indexOf('above')).toBeGreaterThan(drawn.indexOf('floor 1,3'));
  expect(drawn.indexOf('before')).toBeGreaterThan(last);
});

test('through a hole in a floor without walls, no grass is seen in the house', () => {
  const f = [0, 1, 2].flatMap((y) => [0, 1, 2].map((x): Floor => [x, y, 'f_wood']));
  const above = f.filter(([x, y]) => x !== 1 || y !== 1);
  drawn = [];
  lkHouse(surface, { w: around(0, 0, 3, 3), f, l2: { f: above } }, { open: 1 });
  // The floor below the open storey is drawn completely, even where it is covered: 9 + 8 = 17
  // floors.
  expect(drawn.filter((each) => each.startsWith('floor'))).toHaveLength(f.length + above.length);
});
