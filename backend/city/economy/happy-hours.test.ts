import { expect, test } from 'vitest';
import { burnMultiplier, nextHappyHour } from './happy-hours.ts';

test.each([
  ['2026-07-08T17:59:59Z', 1, '2026-07-08T18:00:00.000Z'],
  ['2026-07-08T18:00:00Z', 2, '2026-07-11T02:00:00.000Z'],
  ['2026-07-08T19:00:00Z', 1, '2026-07-11T02:00:00.000Z'],
  ['2026-07-11T02:30:00Z', 2, '2026-07-15T18:00:00.000Z'],
])('a burn at %s counts %s times, and the next happy hour begins at %s', (at, mult, next) => {
  expect(burnMultiplier(new Date(at))).toBe(mult);
  expect(nextHappyHour(new Date(at)).toISOString()).toBe(next);
});
