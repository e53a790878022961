import { afterAll, beforeAll, expect, test } from 'vitest';
import { openStage } from '../tools/stage.js';
import type { market } from './market-page.ts';

declare const window: { market: typeof market; showMarket(): void };

let stage: Awaited<ReturnType<typeof openStage>>;

beforeAll(async () => {
  stage = await openStage('tests/market-page.ts');
});
afterAll(() => stage.close());

test('one record adds a market with its chip, cards, pages, button and error message', async () => {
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
  // The ways to sell are beside the offers and below them. Styles, which this page lacks, hide one of the two.
  await button('A teapot').first().click();
  await page.getByRole('link', { name: 'Blue teapot' }).click();
  await page.getByText('Colour').waitFor();
  await button('Look inside').click();
  expect(await page.evaluate(() => window.market.events)).toEqual(['sold', 'looked at Blue teapot']);
  await page.locator('.mkwords').getByRole('button', { name: 'Buy the teapot' }).click();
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

test('a card that is shown again has the current time left, and its "Watch" button is up to date', async () => {
  const { page } = stage;
  const answers = { watching: { mine: [], counts: {} }, watch_set: { n: 1 } };
  for (const [name, json] of Object.entries(answers))
    await page.route(`**/rpc/empire_market_${name}`, (route) => route.fulfill({ json }));
  await page.evaluate(() => {
    const ends = Date.now() + 600_000;
    Object.assign(window.market, {
      isSilent: false,
      hasMore: true,
      teapots: [{ colour: 'Green', price: 9, ends }],
    });
    window.showMarket();
  });
  const press = (name: string) => page.getByRole('button', { name }).click();
  await press('Refresh');
  await press('Show 1 new');
  await page.getByText('There is more for sale.').waitFor();
  const goesOn = async (place: string) => {
    const before = await page.locator(place).textContent();
    await expect.poll(() => page.locator(place).textContent()).not.toBe(before);
  };
  await goesOn('.mkends');
  await page.getByRole('link', { name: 'Green teapot' }).click();
  await goesOn('.mkitem .mkends');
  await press('Watch Green teapot');
  await press('Marketplace');
  await page.locator('.mkcard').getByRole('button', { name: 'Stop watching Green teapot' }).waitFor();
  await goesOn('.mkends');
});
