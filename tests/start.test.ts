import { expect, test } from 'vitest';
import { openGame } from './game.ts';

const game = openGame();

test('the first address leads to the game, which keeps an invitation and loads the city', async () => {
  const page = await game.visit('/?ref=0x1');
  expect(page.url()).toBe(`${game.address}/vobblehall/?ref=0x1`);
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
});
