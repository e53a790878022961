import { expect, test } from 'vitest';
import { isRefusal } from '../zezo/engine/action-errors.ts';
import { moodOf } from './feedback.ts';

test.each([
  ['Could not connect.', 'bad'],
  ['Could not collect +120 ¢', 'bad'],
  ['+120 ¢ collected', 'coin'],
  ['Saved', undefined],
  // Refusals that speak of what is won elsewhere.
  ['Your empire level is too low for that.', 'bad'],
  ["You already claimed this week's clan bonus.", 'bad'],
])('"%s" sounds %s', (message, mood) => {
  expect(moodOf(message, isRefusal(message))).toBe(mood);
});
