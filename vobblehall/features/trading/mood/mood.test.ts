/*
 * Checks `moodLabel` at the edges of its ranges: 80, 60 and 41 are the lowest scores of their
 * labels, 40 and 20 the highest whole ones.
 */
import { expect, test } from 'vitest';
import { moodLabel } from './mood.ts';

test.each([
  [80, 'Full degen'],
  [60, 'Bullish'],
  [41, 'Neutral'],
  [40, 'Bearish'],
  [20, 'Extreme bear'],
])('a score of %d reads "%s"', (score, word) => {
  expect(moodLabel(score)).toBe(word);
});
