import { expect, test } from 'vitest';
import { inTheme } from './themed-rules.ts';

test.each([
  ['(prefers-color-scheme:LIGHT)', '(min-width: 0px)', '(min-width: 99999px)'],
  [
    '( prefers-color-scheme : dark ) and (max-width: 5px)',
    '(min-width: 99999px) and (max-width: 5px)',
    '(min-width: 0px) and (max-width: 5px)',
  ],
  ['(max-width: 5px)', '(max-width: 5px)', '(max-width: 5px)'],
])('%s follows the choice of the player', (media, light, dark) => {
  expect([inTheme(media, 'light'), inTheme(media, 'dark')]).toEqual([light, dark]);
});
