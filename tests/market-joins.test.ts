import { afterAll, beforeAll, expect, test } from 'vitest';
import { openStage } from '../tools/stage.js';
import type { market } from './market-page.ts';

declare const window: { market: typeof market; showMarket(): void };

let stage: Awaited<ReturnType<typeof openStage>>;

beforeAll(async () => {
  stage = await openStage('tests/market-page.ts');
});
afterAll(() => stage.close());

test('one record gives a market its chip, cards, pages and button, and tells when it is silent', async () => {
  const { page } = stage;
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  await page.evaluate(() => {
    window.market.teapots = [
      { colour: 'Blue', price: 300 },
      { colour: 'Red', price: 200 },
    ];
    window.showMarket();
  });
  await button(/^Teapots\s*2$/).click();
  await page.getByLabel('Sort').selectOption('low');
  await expect
    .poll(() => page.locator('.mkcard a > b').allTextContents())
    .toEqual(['Red teapot', 'Blue teapot']);
  await button('A teapot').click();
  await page.getByRole('link', { name: 'Blue teapot' }).click();
  await page.getByText('Colour').waitFor();
  await button('Look inside').click();
  expect(await page.evaluate(() => window.market.events)).toEqual(['sold', 'looked at Blue teapot']);
  await button('Buy the teapot').click();
  await page.getByText("It's yours now!").waitFor();
  await button('See what else').click();

  await page.evaluate(() => {
    window.market.isSilent = true;
  });
  await button(/^Filters/).click();
  await button('Refresh').click();
  await page.getByText("Can't be reached right now: Teapots.").waitFor();
  await page.getByRole('link', { name: 'Red teapot' }).waitFor();
});
