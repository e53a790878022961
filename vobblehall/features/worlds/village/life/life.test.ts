import { expect, test } from 'vitest';
import { animalsOutside } from './animals.ts';
import { peopleOutside } from './people.ts';
import { traffic } from './traffic.ts';

test.each([
  ['villagers', peopleOutside],
  ['animals', animalsOutside],
  ['vehicles', traffic],
])('%s move for an hour without jumps', (_, outside) => {
  const placesAt = (second: number) => outside(second).map(({ x, y }) => [x, y] as const);
  let before = placesAt(0);
  let farthest = 0;
  for (let second = 0.2; second < 3600; second += 0.2) {
    const now = placesAt(second);
    for (const [index, [x, y]] of now.entries()) {
      const [fromX, fromY] = before[index] as (typeof before)[number];
      farthest = Math.max(farthest, Math.hypot(x - fromX, y - fromY));
    }
    before = now;
  }
  expect(farthest).toBeGreaterThan(0.01);
  expect(farthest).toBeLessThan(0.5);
});
