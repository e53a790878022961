import { expect, test } from 'vitest';
import { openGame } from './game.ts';

const game = openGame({}, async (call) => {
  // Whoever joins can buy whatever the neighbours sell.
  await call.all`update plot_listings set price = 4000 where sold_at is null and id in
    (select id from plot_listings order by id limit 3)`;
});

test('three offers, the ways back and forward between them, and the city as it was left', async () => {
  const page = await game.visit('/', { as: '@anna' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.select(40, 40));
  const camera = () => page.evaluate(() => JSON.stringify(__zezoApi?.zezo().cam));
  const before = await camera();
  await page.getByRole('link', { name: 'Marketplace' }).first().click();
  const title = page.locator('.mkitem h3');
  const seen: string[] = [];
  for (const place of [0, 1, 2]) {
    await page.locator('.mkcard a').nth(place).click();
    await page.waitForURL(/#market\?i=/);
    seen.push(page.url());
    await title.waitFor();
  }
  await page.goBack();
  await page.waitForURL(seen[1] ?? '');
  await page.goBack();
  await page.waitForURL(seen[0] ?? '');
  await page.goForward();
  await page.waitForURL(seen[1] ?? '');
  await page.getByRole('link', { name: 'Korl Zezo' }).first().click();
  await page.waitForURL(/#city$|\/$/);
  expect(await camera()).toBe(before);

  await page.goForward();
  for (const address of seen) {
    await page.goto(address);
    await page.reload();
    await title.waitFor();
  }
});
