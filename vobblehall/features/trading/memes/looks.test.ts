import { expect, test } from 'vitest';
import type { Meme } from '../../../../records/trading/memes.ts';
import { mxChg, mxImg, mxSorted } from './looks.ts';

function meme(ticker: string, known_holders: number, likes: number, price: number, price_24h: number) {
  return { ticker, known_holders, likes, price, price_24h, created_at: `2026-12-0${likes}` } as Meme;
}

test('sorts memes by popularity, price and age', () => {
  const memes = [meme('A', 2, 1, 11, 10), meme('B', 5, 2, 14, 14), meme('C', 2, 3, 12, 0)];
  const order = (by: Parameters<typeof mxSorted>[1]) =>
    mxSorted(memes, by)
      .map(({ ticker }) => ticker)
      .join('');
  expect([order('hot'), order('gain'), order('top'), order('new')]).toEqual(['BCA', 'ABC', 'BCA', 'CBA']);
  expect(memes.map((one) => Math.round(mxChg(one)))).toEqual([10, 0, 0]);
});

test('a picture lies in the bucket of memes, unless it came with the game', () => {
  expect(mxImg('a b/c?.png')).toMatch(/\/storage\/v1\/object\/public\/memes\/a%20b\/c%3F.png$/);
  expect(mxImg('/vobblehall/memes/quack.webp')).toMatch(/(?<!memes)\/vobblehall\/memes\/quack.webp$/);
});
