import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';

const game = openGame();

/** Flies to Zare Vurez, and taps a free plot in its middle. */
async function lookAround(page: Page) {
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  await page.evaluate(() => __zezoApi?.world(1));
  await page.waitForFunction(() => __zezoApi?.zezo().world === 1);
  await page.evaluate(() => __zezoApi?.select(117, 116));
}

test('guests look around on Zare Vurez, and read why they can build nothing there', async () => {
  const page = await game.visit('/', { viewport: { width: 360, height: 640 } });
  await lookAround(page);
  await page.getByText('opens at empire level 9. You are level 0.').waitFor();
  await page.getByText('half of the $KORL is burned').waitFor();
});

test('a newcomer finds the beach, surfs for a few coins, and rests', async () => {
  const page = await game.visit('/', { as: '@newcomer' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.go('beach'));
  await page.getByRole('button', { name: 'Go to Zare Vurez' }).click();
  const surf = page.getByRole('button', { name: 'Surf' });
  await surf.click();
  await page.getByText('Again in').waitFor();
  expect(await surf.isDisabled()).toBe(true);
  await page.getByRole('button', { name: 'Water taxi back' }).click();
  await page.waitForFunction(() => __zezoApi?.zezo().world === 0);
});
