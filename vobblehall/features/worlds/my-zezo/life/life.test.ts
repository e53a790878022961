import { beforeEach, expect, test } from 'vitest';
import type { MyZezoCell, MyZezoCity } from '../../../../../records/worlds/my-zezo/city.ts';
import type { View } from '../../../../map/view/view.ts';
import { MC, MY_ZEZO_START } from '../state.ts';
import { drive, traffic } from './cars.ts';
import { peopleOutside, walk } from './people.ts';

const view = { zoom: 1 } as View;
/** Two blocks, a dead end, and a square of street tiles. */
const plan = `
  .............
  .########....
  .#..#...#....
  .#..#...#....
  .########....
  .#..#...#....
  .#..#...#....
  .############
  ......###....
  ......###....`;
const rows = plan.trim().split('\n');
const cells = rows.flatMap((row, y) =>
  [...row.trim()].flatMap((sign, x): MyZezoCell[] => (sign === '#' ? [[x, y, 'road', 0]] : [])),
);
const streets = new Set(cells.map(String));

beforeEach(() => {
  MC.view = { size: 24, data: { c: cells }, stats: { pop: 300 } } as unknown as MyZezoCity;
});

function isOnStreet(x: number, y: number) {
  return streets.has(`${Math.round(x)},${Math.round(y)},road,0`);
}

test.each([
  ['cars', drive, traffic, 0.5],
  ['people', walk, peopleOutside, 0.1],
])('%s stay on the streets, and never get stuck', (_, advance, outside, minSpeed) => {
  const steps = 12_000;
  let before = new Map<number, readonly [x: number, y: number]>();
  let [distance, count] = [0, 0];
  for (let step = 0; step < steps; step++) {
    advance(0.05);
    const now = outside(view).map(({ x, y }) => [x - MY_ZEZO_START, y - MY_ZEZO_START] as const);
    expect(now.filter((place) => !isOnStreet(...place))).toEqual([]);
    for (const [index, [x, y]] of now.entries()) {
      const last = before.get(index);
      if (!last || now.length !== before.size) continue;
      count++;
      distance += Math.hypot(x - last[0], y - last[1]);
    }
    before = new Map(now.entries());
  }
  expect(count).toBeGreaterThan(steps);
  expect(distance / count / 0.05).toBeGreaterThan(minSpeed);
});

test('cars never collide, and people stay off the lanes', () => {
  let closest = 1;
  for (let step = 0; step < 12_000; step++) {
    drive(0.05);
    walk(0.05);
    const cars = traffic(view);
    for (const one of cars)
      for (const other of cars)
        if (one !== other) closest = Math.min(closest, Math.hypot(one.x - other.x, one.y - other.y));
    for (const { x, y } of peopleOutside(view)) {
      const aside = Math.max(Math.abs(x - Math.round(x)), Math.abs(y - Math.round(y)));
      expect(aside).toBeGreaterThan(0.4);
    }
  }
  expect(closest).toBeGreaterThan(0.25);
});
