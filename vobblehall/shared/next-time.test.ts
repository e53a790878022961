import { afterEach, expect, test, vi } from 'vitest';
import { nextTime } from './next-time.ts';

afterEach(() => vi.useRealTimers());

// The game's day starts at 10:00 in this time zone.
process.env.TZ = 'Pacific/Auckland';

test.each([
  ['2026-07-01T20:00Z', 'from 10:00'],
  ['2026-07-01T23:00Z', 'tomorrow from 10:00'],
])('at %s, there is more %s', (now, expected) => {
  vi.useFakeTimers({ now: new Date(now) });
  expect(nextTime()).toBe(expected);
});
