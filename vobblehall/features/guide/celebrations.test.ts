import { expect, test } from 'vitest';
import { newsOf } from './celebrations.ts';

const before = { handle: '@anna', level: 2, chapter: 1, hasEarned: true };

test.each([
  ['nothing new', {}, 0],
  ['a level', { level: 3 }, 1],
  ['a level and a chapter', { level: 3, chapter: 2 }, 2],
  ['a level lost', { level: 1, chapter: 0 }, 0],
])('news of %s', (_, now, count) => {
  expect(newsOf(before, { ...before, ...now }, { max_tiles: 6 })).toHaveLength(count);
});
