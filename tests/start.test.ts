import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';

const game = openGame();

test('the root address leads to the game, which keeps an invitation and loads the city', async () => {
  const page = await game.visit('/?ref=0x1');
  expect(page.url()).toBe(`${game.address}/vobblehall/?ref=0x1`);
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
});

test.each([
  ['the game', '**/vobblehall/game.js*', 'The city is on its way.'],
  ['a tab', '**/parts/clans-page*', 'This did not arrive.'],
])('%s loads once the connection is back', async (_, file, message) => {
  const page = await game.visit('/app/');
  const loseIt = async (route: Route) => {
    await page.context().setOffline(true);
    await route.abort('internetdisconnected');
  };
  await page.route(file, loseIt, { times: 1 });
  await page.goto('/vobblehall/#clans', { waitUntil: 'commit' });
  await page.getByText(message).waitFor();
  await page.context().setOffline(false);
  await page.getByText('These clans have room').waitFor();
});
