import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { pressExactly } from './player.ts';

const game = openGame();
const smallPhone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

test("the phone's back button closes dialogs first, then returns through the screens, and leaves last", async () => {
  const page = await game.visit('/vobblehall/', { ...smallPhone, as: '@wanda' });
  const panel = page.locator('#cpanel');
  const shows = (screen: string) => page.locator(`.menuopen #cpanel[data-v="${screen}"]`).waitFor();
  await panel.getByRole('button', { name: 'Home' }).tap();
  await shows('emp');
  await panel.getByRole('button', { name: 'Menu' }).tap();
  // Leaves time between two taps at the same place, which would otherwise count as a double press.
  await page.waitForTimeout(700);
  await panel.getByRole('button', { name: 'Earn coins' }).tap();
  const place = () => panel.evaluate((list) => Math.round(list.scrollTop));
  const daily = panel.getByRole('button', { name: /^Daily reward/ });
  await daily.scrollIntoViewIfNeeded();
  const pressedAt = await place();
  expect(pressedAt).toBeGreaterThan(0);
  await daily.tap();
  await shows('earn');
  const account = page.locator('#idbar');
  await pressExactly(page, 'Account');
  await account.waitFor();

  await page.goBack();
  await account.waitFor({ state: 'hidden' });
  await shows('earn');
  await page.goBack();
  await shows('menu_earn');
  await expect.poll(place).toBe(pressedAt);
  await page.goBack();
  await shows('menu');
  await page.goBack();
  await shows('emp');

  // Dialogs that were closed otherwise need no press. Those that another page covers are closed later.
  await pressExactly(page, 'Account');
  await account.waitFor();
  await page.keyboard.press('Escape');
  await account.waitFor({ state: 'hidden' });
  await page.getByRole('link', { name: 'Clans' }).last().tap();
  await page.waitForSelector('body[data-tab="clans"]');
  await page.getByRole('button', { name: 'More sections' }).tap();
  await page.locator('#side.open').waitFor();
  await page.goBack();
  await page.locator('#side.open').waitFor({ state: 'detached' });
  await page.goBack();
  await page.waitForSelector('body[data-tab="zezo"]');
  await shows('emp');
  await page.goBack();
  await page.locator('.menuopen').waitFor({ state: 'detached' });
  await page.goBack();
  await expect.poll(() => page.url()).toBe('about:blank');
});
