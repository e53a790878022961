import { afterEach, expect, test, vi } from 'vitest';
import { HOUR } from '../../../records/time.ts';
import { titleNews } from './most-powerful.ts';
import { pzAvax } from './prizes/pot.ts';
import { pzSatLeft } from './prizes/prize-bar.ts';
import { isRunning, timeLeft } from './race.ts';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test.each([
  [0, 3, '💎 You are now the Blue Chip Baron!'],
  [3, 1, '🐺 You are now the Wolf of Korl Street!'],
  [1, 3, ''],
  [2, 0, 'Someone took your title. Grow your empire to win it back!'],
])('from title %i to %i', (before, now, news) => {
  expect(titleNews(before, now)).toBe(news);
});

test.each([
  ['summer', '2026-06-20T10:59:00Z', 60],
  ['winter', '2026-12-19T11:00:00Z', 60 * 60],
  ['the very moment', '2026-12-19T12:00:00Z', 7 * 86_400],
])('prize day is Saturday at 13:00 in Amsterdam: %s', (_, at, left) => {
  expect(pzSatLeft(Date.parse(at))).toBe(left);
});

test('the race pauses over the weekend', () => {
  expect(timeLeft(true, new Date('2026-12-18T21:56:00Z'))).toBe(
    '⏱️ 1h 0m left, until Friday at 23:56 (Amsterdam)',
  );
  expect(timeLeft(true, new Date('2026-12-19T12:00:00Z'))).toBe(
    '🏁 The race is over. The next one starts in 1d 12h.',
  );
  expect(timeLeft(false, new Date('2026-12-19T12:00:00Z'))).toBe('🏁 The race starts in 1d 12h.');
});

test('on a device whose clock is ahead, the week ends when it does in the city', () => {
  vi.useFakeTimers({ now: new Date('2026-12-21T01:00:00Z') });
  vi.stubGlobal('korlAhead', -2 * HOUR);
  expect([timeLeft(), isRunning(), pzSatLeft()]).toEqual([
    '🏁 The race is over. The next one starts in 1h 0m.',
    false,
    (6 * 24 - 11) * 3600,
  ]);
});

test.each([
  ['123456789000000000000', '123.5'],
  ['5500000000000000000', '5.50'],
  ['12345000000000000', '0.0123'],
])('%s wei are %s AVAX', (wei, text) => {
  expect(pzAvax(BigInt(wei))).toBe(text);
});
