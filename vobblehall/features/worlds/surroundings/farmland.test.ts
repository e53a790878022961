import { expect, test } from 'vitest';
import { type Field, fieldsIn } from './farmland.ts';

const MAP = [
  [0, 0],
  [1280, 640],
  [0, 1280],
  [-1280, 640],
] as const;

test('fields look the same in every part of the land that shows them, and never overlap the map', () => {
  const all = fieldsIn(MAP, { left: -3000, top: -1500, right: 3000, bottom: 3000 }, 1);
  const expected = new Map(all.map((field) => [String(field.ground), field.h]));
  const seen = new Set<string>();
  for (let left = -3000; left < 3000; left += 500)
    for (let top = -1500; top < 3000; top += 500)
      for (const { ground, h } of fieldsIn(MAP, { left, top, right: left + 500, bottom: top + 500 }, 1)) {
        if (!expected.has(String(ground))) continue;
        expect(expected.get(String(ground))).toBe(h);
        seen.add(String(ground));
      }
  expect(seen.size).toBe(all.length);
  expect(all.length).toBeGreaterThan(20);
  expect(all.filter(reachesIntoMap)).toEqual([]);
});

function reachesIntoMap({ ground }: Field) {
  return ground.some(([x, y]) => Math.abs(x) / 1280 + Math.abs(y - 640) / 640 < 1);
}
