import { expect, test } from 'vitest';
import { anna, openCity } from '../../map/sync/city-for-tests.ts';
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

test.each([
  ['the same player', '@Anna', true],
  ['another one', '@Ben', false],
])('until the city has loaded, the first rent is the stored one of %s', async (_, player, isKnown) => {
  const me = { ...anna, earned: 0 };
  const city = await openCity({
    player,
    store: { 'korl-city-way': before },
    answers: { empire_me: me },
  });
  const { hasEarned } = await import('./celebrations.ts');
  expect(hasEarned()).toBe(isKnown);
  await city.zezoLoad();
  expect(hasEarned()).toBe(false);
});
