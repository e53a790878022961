import { expect, test } from 'vitest';
import { refusalIn } from './footer.ts';

test.each([
  ['{"message":"slow_down"}', 'Easy, bull. Wait a few seconds.'],
  ['duplicate, and muted', 'You are muted for today because of reports.'],
  ['Failed to fetch', 'Something went wrong. Try again.'],
])('"%s" is shown as "%s"', (error, words) => {
  expect(refusalIn(new Error(error))).toBe(words);
});
