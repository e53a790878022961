import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';

const game = openGame();
const phone = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true };

function press(page: Page, name: string | RegExp) {
  return page.getByRole('button', { name, exact: true }).first().click();
}

test.each([
  ['a computer', {}],
  ['a phone', phone],
])(
  'a newcomer on %s is led from the first look to the first rent',
  { timeout: 180_000 },
  async (device, options) => {
    const page = await game.visit('/', { isNew: true, ...options });
    const dialog = page.getByRole('dialog');
    /** What comes next must be in sight without scrolling. */
    async function next(name: string | RegExp, place: Pick<Page, 'getByRole'> = page) {
      const button = place.getByRole('button', { name, exact: true }).first();
      await expect.poll(() => button.isEnabled(), { message: `${name} can be pressed` }).toBe(true);
      const { y = 0, height = 0 } = (await button.boundingBox()) ?? {};
      expect(y + height, `the lower edge of ${name}`).toBeLessThan(page.viewportSize()?.height ?? 0);
      await button.click();
    }

    await page.getByText('Welcome to Korl Zezo').waitFor();
    for (const slide of ['1 · Earn coins', '2 · Buy a plot and build', '3 · Collect and grow']) {
      await next('Next');
      await page.getByRole('heading', { name: slide }).waitFor();
    }
    await next('Start building');

    await press(page, 'Email account');
    await press(page, 'Create account');
    const name = device.replaceAll(' ', '_');
    await dialog.getByLabel('Username').fill(name);
    await dialog.getByLabel('Email').fill(`${name}@example.com`);
    await dialog.getByLabel('Password').fill('from the first look');
    await page.keyboard.press('Enter');

    await next('Show me');
    await next('Buy this plot');
    await next(/^Lemonade Stand/);
    await next('Build', dialog);
    await page.getByText('Collect your first rent').waitFor();
    await next(/^[1-9]\d* ¢ · Collect/);
    await page.getByText('rent collected').waitFor();
    await page.getByText('Buy the plot next to yours').waitFor();
  },
);

test('the intro comes once, and again when it is asked for', async () => {
  const page = await game.visit('/', { as: '@again', isNew: true });
  const intro = page.getByRole('dialog', { name: 'Introduction' });
  await press(page, 'Skip');
  await page.getByText('Buy your first plot').first().waitFor();
  await page.reload();
  await press(page, '▶ Replay the intro');
  await intro.getByRole('button', { name: 'Next' }).click();
  expect(await page.evaluate(() => __zezoApi?.back())).toBe(true);
  await intro.waitFor({ state: 'detached' });
  await press(page, '▶ Replay the intro');
  await intro.waitFor();
  await page.keyboard.press('Escape');
  await intro.waitFor({ state: 'detached' });
});

test('the guide, and the goal on the map with its way', async () => {
  const page = await game.visit('/', { as: '@reader' });
  await page.getByTitle('How to play').first().click();
  await page.getByText('Build fast: the 5 rules').waitFor();
  await press(page, 'Back to my empire');
  await page.getByTitle('Next goal: Buy your first plot').click();
  await page.getByText('Free land').waitFor();
});

test('a block of Home that fails takes nothing else with it', async () => {
  const page = await game.visit('/app/', {
    as: '@broken',
    // It tells there what has failed, which fails a journey.
    before: () => {
      console.error = () => {};
    },
  });
  await page.route('**/rpc/empire_me', async (route) => {
    const answer = await route.fetch();
    await route.fulfill({ json: { ...(await answer.json()), ledger: null } });
  });
  await page.goto('/vobblehall/');
  await press(page, 'How to play');
  await page.getByText('The whole game in 2 minutes').waitFor();
});
