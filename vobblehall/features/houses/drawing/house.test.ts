import { expect, test, vi } from 'vitest';
import type { Floor, HouseDesign, Item, Wall } from '../../../../records/houses/house-design.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { lkHouse } from './house.ts';

let drawn: string[] = [];
vi.mock('./floors.ts', () => ({ lkFloor: (_: Surface, [x, y]: Floor) => drawn.push(`floor ${x},${y}`) }));
vi.mock('./porch.ts', () => ({ drawPorch: () => drawn.push('porch') }));

const surface = new Proxy({} as Surface, {
  get: (_, name) => (name === 'getTransform' ? () => ({ d: 1 }) : () => {}),
  set: () => true,
});

test('a balcony hides what is below it, and nothing that stands before it or on it', () => {
  const walls: Wall[] = [0, 1, 2].flatMap((x): Wall[] => [
    [x, 0, 'h'],
    [x, 2, 'h'],
  ]);
  const w: Wall[] = [
    ...walls,
    ...[0, 1].flatMap((y): Wall[] => [
      [0, y, 'v'],
      [3, y, 'v'],
    ]),
  ];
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
  const [first, last] = [drawn.indexOf('floor 0,2'), drawn.indexOf('floor 2,4')];
  expect(drawn.indexOf('below')).toBeLessThan(first);
  expect(drawn.indexOf('porch')).toBeLessThan(drawn.indexOf('floor 1,2'));
  expect(drawn.indexOf('above')).toBeGreaterThan(drawn.indexOf('floor 1,3'));
  expect(drawn.indexOf('before')).toBeGreaterThan(last);
});
