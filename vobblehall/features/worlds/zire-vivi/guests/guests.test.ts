import { beforeEach, expect, test } from 'vitest';
import type { ParkCatalogItem } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkItem } from '../../../../../records/worlds/zire-vivi/park.ts';
import { type Crowd, newCrowd } from './crowd.ts';
import { groundsOf } from './grounds.ts';
import { adaptToChanges, advanceGuests } from './guests.ts';

const entry = (
  code: string,
  kind: ParkCatalogItem['kind'],
  side: number,
  need: ParkCatalogItem['need'] = null,
) => [code, { code, kind, w: side, h: side, fun: 10, icon: '', need }] as [string, ParkCatalogItem];
const byCode = new Map([
  entry('path', 'path', 1),
  entry('ferris', 'ride', 3),
  entry('popcorn', 'stall', 1, 'food'),
  entry('p_bench', 'decor', 1),
]);
const put = (code: string, x: number, y: number) =>
  ({ id: 100 * x + y, code, x, y, rot: 0, price: 0 }) as ParkItem;
const street = Array.from({ length: 10 }, (_, row) => put('path', 23, 47 - row));
const wheel = put('ferris', 24, 40);
const park = groundsOf([...street, wheel, put('popcorn', 22, 44), put('p_bench', 22, 42)], byCode);

let crowd: Crowd;

function pass(seconds: number, grounds = park) {
  const activities = new Set<string>();
  for (let time = 0; time < seconds; time += 0.1) {
    advanceGuests(crowd, { grounds, walkers: 6 }, 0.1);
    for (const { does, u, v } of crowd.guests) {
      activities.add(does);
      if (v < 47.4 && does !== 'rides') expect(grounds.isPath(u, v)).toBe(true);
    }
  }
  return activities;
}

beforeEach(() => {
  crowd = newCrowd();
});

test('guests pay at the gate, keep to the paths, wait, ride, eat, sit down and go home', () => {
  expect([...pass(600)].sort()).toEqual(['arrives', 'leaves', 'rides', 'sits', 'stays', 'waits', 'walks']);
  expect(crowd.sold).toBeGreaterThan(10);
});

test('guests stay when something is built, and choose another ride if theirs is removed', () => {
  pass(120);
  const before = [...crowd.guests];
  adaptToChanges(
    crowd,
    groundsOf([...street, wheel, put('popcorn', 22, 43), put('p_bench', 22, 42)], byCode),
  );
  expect(crowd.guests).toEqual(before);
  const without = groundsOf([...street, put('popcorn', 22, 44)], byCode);
  adaptToChanges(crowd, without);
  expect(crowd.guests.filter(({ does }) => does === 'waits' || does === 'rides')).toEqual([]);
});

test('no guests come unless a path leads to a ride', () => {
  pass(20, groundsOf([...street, put('ferris', 30, 20)], byCode));
  expect(crowd.guests).toEqual([]);
});
