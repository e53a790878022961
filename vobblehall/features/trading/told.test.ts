import { expect, test, vi } from 'vitest';
import { DAY, WEEK } from '../../../records/time.ts';
import { toldUntil } from './told.ts';

test('whoever stays away for days still hears of what came after their first visit', () => {
  const stored = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
  });
  vi.useFakeTimers({ now: DAY });
  const first = toldUntil('orders').since('@ada');
  vi.setSystemTime(8 * DAY);
  expect(toldUntil('orders').since('@ada')).toBe(first);
  expect(toldUntil('orders').since('@ben')).toBe(new Date(WEEK).toISOString());
});
