import { expect, test } from 'vitest';
import { soundFor } from './feedback.ts';

test.each([
  ['Could not connect.', false, 'bad'],
  ['Could not collect +120 ¢', false, 'bad'],
  ['+120 ¢ collected', false, 'coin'],
  ['Saved', false, undefined],
  // A refusal with a word that is common in good news.
  ['Your empire level is too low for that.', true, 'bad'],
])('"%s", a refusal: %s, sounds %s', (message, isRefusal, mood) => {
  expect(soundFor(message, isRefusal)).toBe(mood);
});
