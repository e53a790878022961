import { expect, test } from 'vitest';
import { earlyBird } from './predictions.ts';

test.each([
  ['on Saturday', '2026-12-19T10:00Z', 1],
  ['on Monday at 13:00 UTC', '2026-12-21T13:00Z', 1],
  ['half-way to the bell', '2026-12-21T13:45Z', 0.63],
  ['at the bell', '2026-12-21T14:30Z', 0.25],
])('a prediction made %s counts by its factor', (_name, time, factor) => {
  expect(earlyBird('2026-12-21', new Date('2026-12-21T14:30Z'), new Date(time))).toBe(factor);
});
