import { expect, test } from 'vitest';
import { openGame } from './game.ts';

/** An AI player with the experience of several weeks. */
const game = openGame({}, (call) => call.all`update players set xp = 3000 where handle = '@GoulashGables'`);

/** Opens the Zera Rizo as a guest with this name. */
async function guest(name: string) {
  const page = await game.visit('/vobblehall/#boards');
  await page.evaluate((typed) => localStorage.setItem('korl-name', JSON.stringify(typed)), name);
  await page.reload();
  await page.getByRole('button', { name: 'Open the Zera Rizo' }).click();
  return { page, levels: page.getByRole('dialog', { name: 'Zera Rizo' }) };
}

test("players can check in once a day, and not with another player's name", async () => {
  const { page, levels } = await guest('early_bird');
  await levels.getByText('0 / 100 XP').waitFor();
  await levels.getByRole('button', { name: 'Daily check-in' }).click();
  await levels.getByText('15 / 100 XP').waitFor();
  await page.reload();
  await page.getByRole('button', { name: 'Open the Zera Rizo' }).click();
  await levels.getByText('15 / 100 XP').waitFor();
  expect(await levels.getByRole('button', { name: 'Checked in today' }).isDisabled()).toBe(true);
  await levels.getByRole('button', { name: 'Top' }).click();
  await levels.getByText(/^@\w+/).filter({ hasNotText: 'early_bird' }).first().waitFor();

  // AI players on the list may already have checked in today.
  await game.join('@late_riser');
  const other = await guest('late_riser');
  await other.levels.getByRole('button', { name: 'Daily check-in' }).click();
  const reason = other.levels.getByText('This X name is used on another device.');
  await reason.waitFor();
  const pointsRead = () =>
    new Promise((done) => {
      document.addEventListener('korl-pass', () => setTimeout(done), { once: true });
      document.dispatchEvent(new Event('korl-auth'));
    });
  await other.page.evaluate(pointsRead);
  expect(await reason.isVisible()).toBe(true);
});

test('a level that is new to the device is celebrated once', async () => {
  const page = await game.visit('/app/');
  await page.evaluate(() =>
    Object.assign(localStorage, { 'korl-name': '"GoulashGables"', 'korl-pass-lv': '1' }),
  );
  // The celebration only lasts a few seconds.
  await page.goto('/vobblehall/#boards', { waitUntil: 'commit' });
  await page.locator('#bppill.up').waitFor();
  const level = await page.evaluate(() => window.KORL_LEVEL ?? 0);
  expect(level).toBeGreaterThan(1);
  expect(await page.evaluate(() => localStorage.getItem('korl-pass-lv'))).toBe(String(level));
  await page.reload();
  await page.waitForFunction((expected) => window.KORL_LEVEL === expected, level);
  expect(await page.locator('#bppill.up').count()).toBe(0);
});
