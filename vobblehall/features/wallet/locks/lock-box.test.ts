import { expect, test } from 'vitest';
import { DAY } from '../../../../records/time.ts';
import { describeGain, liftsNow } from './lock-box.ts';

test.each([
  [0, 0, 90, 'From 100,000 $KORL: rent ×1.5'],
  [60_000, 0, 90, 'From 40,000 $KORL: rent ×1.5'],
  [60_000, 20_000, 90, 'From 40,000 $KORL: rent ×1.5'],
  [60_000, 40_000, 30, 'Rent ×1.25'],
  [100_000, 0, 30, 'Rent stays ×1.5'],
])('with %i locked for 90 days, the promise for %i for %i more is: %s', (locked, korl, days, promise) => {
  const locks = locked ? [{ korl: locked, days: 90, end: Date.now() + 80 * DAY }] : [];
  expect(describeGain(locks, korl, days)).toContain(promise);
  expect(liftsNow(locks, korl, days)).toBe(promise === 'Rent ×1.25');
});
