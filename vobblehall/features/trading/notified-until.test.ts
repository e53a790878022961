/*
 * Checks from when players are notified, with a stored start and with a device clock that is
 * wrong, and that `factorNow` follows the city's time too.
 */
import { expect, test, vi } from 'vitest';
import { DAY, WEEK } from '../../../records/time.ts';
import { notifiedUntil } from './notified-until.ts';
import { factorNow } from './predictions/status.ts';

test('notifications start at the first visit, even after days away', () => {
  const stored = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
  });
  vi.useFakeTimers({ now: DAY });
  const first = notifiedUntil('orders').since('@ada');
  vi.setSystemTime(8 * DAY);
  expect(notifiedUntil('orders').since('@ada')).toBe(first);
  // On day 8, a new name starts one day back, at day 7, while the first player keeps the start
  // stored on day 1.
  expect(notifiedUntil('orders').since('@ben')).toBe(new Date(WEEK).toISOString());
});

test("uses the city's time on a device whose clock is ahead", () => {
  vi.useFakeTimers({ now: Date.parse('2026-03-04T13:00Z') });
  // Takes two days off 4 March 13:00, so the city has 2 March 13:00, and a new player starts on 1
  // March 13:00.
  vi.stubGlobal('korlAhead', -2 * DAY);
  expect(notifiedUntil('orders').since('@cem')).toBe('2026-03-01T13:00:00.000Z');
  const round = { week_start: '2026-03-02', lock_at: '2026-03-02T14:30Z' };
  // By the city's time the round locks in 90 minutes; by the device's it would have locked two
  // days ago.
  expect(factorNow({ round } as never)).toBe(1);
});
