import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { waitForMessage } from './player.ts';

const game = openGame();

async function openVault(name: string, options = {}) {
  const page = await game.visit('/', { as: name, ...options });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.panel('hot'));
  await page.getByText(/^Key holder wins/).waitFor();
  return page;
}

const spot = (page: Page, name: string) => page.locator('.chot', { hasText: name });

test('a spot is bought in two taps, and players with an outdated price are told', async () => {
  const anna = await openVault('@anna');
  const ben = await openVault('@benny', {
    viewport: { width: 360, height: 640 },
    isMobile: true,
    hasTouch: true,
  });
  const first = await ben.locator('.chot > b').first().innerText();
  await spot(anna, 'The sunny bench').getByRole('button').click();
  await spot(anna, 'The sunny bench').getByText('Tap again: buy for 500 ¢').click();
  await anna.getByText('You own The sunny bench and hold the Vault key!').waitFor();
  await anna.getByText('Hold on until the clock').waitFor();
  await spot(anna, 'The roof with the whole view').getByRole('button').click({ force: true });
  await waitForMessage(anna, 'That is more than you can put into hot spots at your level.');
  await spot(ben, 'The sunny bench').getByRole('button').click();
  await spot(ben, 'The sunny bench').getByText('Tap again: buy for 500 ¢').click();
  await ben.getByText('The price has just changed.').waitFor();
  await spot(ben, 'The sunny bench').getByRole('button', { name: '650 ¢' }).click({ force: true });
  await waitForMessage(ben, 'Spots of other players open once your shops have earned 7,500');
  // The order stays the same, so that another price doesn't appear under Ben's thumb.
  expect(await ben.locator('.chot > b').first().innerText()).toBe(first);
  await ben.getByRole('button', { name: 'Live feed' }).click();
  await ben.getByText('@anna bought').waitFor();
});
