import { expect, test } from 'vitest';
import { rushPrice } from '../../../records/building-time.ts';
import { minutesLeft, timeLeft } from './time-left.ts';

test.each([
  [30, '30s', '1m', 20],
  [440, '7m 20s', '8m', 22],
  [600, '10m 0s', '10m', 30],
  [7500, '2h 5m', '2h 5m', 375],
])('a building that opens in %i seconds', (seconds, exact, short, price) => {
  expect([timeLeft(seconds), minutesLeft(seconds), rushPrice(seconds / 60)]).toEqual([exact, short, price]);
});
