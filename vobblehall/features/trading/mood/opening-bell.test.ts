/*
 * Checks `bellInfo` before, during and after the bell and across a weekend, with a correct and a
 * wrong device clock.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { bellInfo } from './opening-bell.ts';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

// On Friday at 16:00, minute 960, Monday's 9:30, minute 570, is three days less 390 minutes away,
// and less the 5 seconds already past.
test.each([
  ['Friday 16:00', '2026-12-18T21:00:05Z', false, 3 * 86_400 + (570 - 960) * 60 - 5],
  ['Saturday 10:00', '2026-12-19T15:00:00Z', false, 2 * 86_400 - 1800],
  ['Sunday 10:00', '2026-12-20T15:00:00Z', false, 86_400 - 1800],
  ['Monday 9:29', '2026-12-21T14:29:10Z', false, 50],
  ['Monday 9:30', '2026-12-21T14:30:00Z', true, 600],
  ['Monday 9:39', '2026-12-21T14:39:59Z', true, 1],
  ['Monday 9:40', '2026-12-21T14:40:00Z', false, 86_400 - 600],
])('%s in New York', (_name, time, live, left) => {
  vi.useFakeTimers({ now: new Date(time) });
  expect(bellInfo()).toEqual({ live, left });
  // Corrects device clocks that are wrong.
  vi.stubGlobal('korlAhead', 1_815_000);
  // Sets the device back by 30 minutes and 15 seconds, so uncorrected minutes or seconds would
  // both show.
  vi.setSystemTime(Date.parse(time) - 1_815_000);
  expect(bellInfo()).toEqual({ live, left });
});
