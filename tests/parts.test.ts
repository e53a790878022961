import { test } from 'vitest';
import { openGame } from './game.ts';

const game = openGame();

test("a screen that couldn't be loaded offers a retry", async () => {
  const page = await game.visit('/', { as: '@patient' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  const panel = page.locator('#cpanel');
  await game.withoutNetwork(page, async () => {
    await page.evaluate(() => __zezoApi?.panel('bank'));
    await panel.getByText('Check your connection').waitFor();
  });
  await panel.getByRole('button', { name: 'Try again' }).click();
  await panel.getByRole('button', { name: 'Show the bank on the map' }).waitFor();
});
