import { expect, test } from 'vitest';
import { aucLeft } from './time-left.ts';

test.each([
  [90_061, '1d 1h'],
  [3_700, '1h 1m'],
  [247, '4m 7s'],
  [59, '0m 59s'],
  [-5, '0m 0s'],
])('%d seconds read %s', (seconds, text) => {
  expect(aucLeft(new Date(Date.now() + seconds * 1000 + 500).toISOString())).toBe(text);
});
