import { expect, test } from 'vitest';
import { burnMultiplier } from './happy-hours.ts';

test.each([
  ['2026-07-08T17:59:59Z', 1],
  ['2026-07-08T18:00:00Z', 2],
  ['2026-07-08T19:00:00Z', 1],
  ['2026-07-11T02:30:00Z', 2],
])('a burn at %s counts %s times', (at, mult) => {
  expect(burnMultiplier(new Date(at))).toBe(mult);
});
