import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';

const game = openGame({ VOBBLE_OFF: 'false' });

const phone = { viewport: { width: 360, height: 640 }, hasTouch: true, isMobile: true };

/** Prices that always rise, so that the right answer is known. The last one is newer than today's real price. */
async function letPricesRise(page: Page) {
  await page.route('**/rest/v1/price_hist*', (route) => {
    const at = (index: number) => new Date(Date.now() - (198 - index) * 1_800_000).toISOString();
    const json = Array.from({ length: 200 }, (_, index) => ({ at: at(index), price: 100 + index }));
    return route.fulfill({ json });
  });
}

const figure = (page: Page, name: string) => page.locator('.bzhud p', { hasText: name }).locator('b');

test('the chart game works by touch, and pauses during a phone call', async () => {
  const page = await game.visit('/vobblehall/#blitz', phone);
  await letPricesRise(page);
  await page.reload();
  await page.getByRole('button', { name: 'Start the Blitz' }).tap();
  const [up, down] = [page.getByRole('button', { name: 'Divo' }), page.getByRole('button', { name: 'Bear' })];
  await up.tap();
  await up.tap();
  await expect.poll(() => figure(page, 'Combo').textContent()).toBe('×3');

  await page.evaluate(() => window.dispatchEvent(new Event('blur')));
  await page.getByText('Paused').waitFor();
  await page.getByRole('link', { name: 'Prizes' }).tap();
  await page.goto('/vobblehall/#blitz');
  await page.getByRole('button', { name: 'Go on' }).tap();
  await expect.poll(() => figure(page, 'Streak').textContent()).toBe('2');
  for (let lives = 3; lives; lives--) await down.tap();
  await page.getByText('New best score!').waitFor();
  await expect.poll(() => figure(page, 'Right calls').textContent()).toBe('2 / 5');

  await page.getByRole('button', { name: 'Play again' }).tap();
  await up.waitFor();
});

test('the chart game works by keyboard, and starts without any prices', async () => {
  const page = await game.visit('/vobblehall/#blitz');
  await letPricesRise(page);
  await page.reload();
  await page.getByRole('button', { name: 'Start the Blitz' }).waitFor();
  await page.keyboard.press(' ');
  await page.locator('.bzup:enabled').waitFor();
  await page.keyboard.press('ArrowUp');
  await page.getByText('Right call!').waitFor();

  await page.route('**/rest/v1/price_hist*', (route) => route.fulfill({ json: [] }));
  await page.reload();
  await page.getByRole('button', { name: 'Start the Blitz' }).click();
  await page.getByText('No market data right now').waitFor();
  await page.getByRole('button', { name: 'Try again' }).waitFor();
});
