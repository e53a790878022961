import { expect, test } from 'vitest';
import { openGame } from './game.ts';

const game = openGame();

test('the first address leads to the game, which loads through its queue', async () => {
  const page = await game.visit('/?ref=0x1');
  expect(page.url()).toBe(`${game.address}/vobblehall/?ref=0x1`);
});
