import { expect, test } from 'vitest';
import { lvOf, progress } from './ladder.ts';

test.each([
  [0, 1, { won: 0, of: 100, percent: 0 }],
  [99, 1, { won: 99, of: 100, percent: 99 }],
  [100, 2, { won: 0, of: 120, percent: 0 }],
  [150, 2, { won: 50, of: 120, percent: 42 }],
  [11_019, 29, { won: 659, of: 660, percent: 100 }],
  [11_020, 30, { won: 0, of: 0, percent: 100 }],
  [99_999, 30, { won: 88_979, of: 0, percent: 100 }],
])('%i points are level %i', (xp, level, standing) => {
  expect(lvOf(xp)).toBe(level);
  expect(progress(xp)).toEqual(standing);
});
