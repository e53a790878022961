import { expect, test } from 'vitest';
import { type Drawings, isPixelArt } from '../../../records/creations/art.ts';
import { drawPixels } from '../../city/creations/pixel-artist.ts';
import { drawingsADay as max } from '../../content/creations/pixel-artist.ts';
import { testServer } from '../../testing/city.ts';

const server = testServer();

test.each([
  'a golden bull',
  'a red rocket',
  'a diamond',
  'a pixel sunset over a city',
  'a golden bull with a rocket',
  'een rode raket',
])('it draws %s', (words) => {
  const drawn = drawPixels(words);
  expect(isPixelArt(drawn)).toBe(true);
  expect(new Set(drawn).size).toBeGreaterThan(3);
});

test('draws the requested number of chairs', () => {
  const redIn = (words: string) => [...(drawPixels(words) ?? '')].filter((digit) => digit === '2').length;
  const [one, two, four] = ['a table and a chair', 'two chairs and a table', 'a table with 4 chairs'].map(
    redIn,
  );
  expect(one).toBeGreaterThan(0);
  expect(two).toBe(2 * (one ?? 0));
  expect(four).toBeGreaterThan(two ?? 0);
});

test('limits pictures per player and day, not counting failed ones', async () => {
  const { join, ask } = server.running;
  const { access_token: anna } = await join('@Anna');
  const draw = (prompt: string, token?: string) =>
    ask<Drawings>('/functions/v1/zezo-ai', { prompt, size: 32 }, token).then(
      ({ left }) => left,
      (refusal: Error) => refusal.message,
    );
  expect(await draw('a red rocket')).toContain('not_signed_in');
  expect(await draw('quantum chromodynamics', anna)).toContain('ai_no');
  const answers = await Promise.all(Array.from({ length: max }, () => draw('a red rocket', anna)));
  expect(answers.sort()).toEqual(Array.from({ length: max }, (_, left) => left).sort());
  expect(await draw('a red rocket', anna)).toContain('ai_limit');
  expect(await ask('/rest/v1/rpc/empire_ai_me', {}, anna)).toEqual({ left: 0, max });
});
