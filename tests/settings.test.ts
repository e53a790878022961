import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { openWithInternals } from './open-internals.ts';
import { pressExactly } from './player.ts';

declare const internals: typeof import('./internals.ts');

const game = openGame();

async function openSettings(page: Page) {
  await pressExactly(page, 'Menu');
  await pressExactly(page, 'Settings');
}

function light(page: Page) {
  return page.evaluate(() => [__zezoApi?.zezo().lq, __zezoApi?.zezo().lqLock]);
}

test("the menu's search also works in the player's language", async () => {
  const page = await game.visit('/app/');
  await openWithInternals(page);
  await page.evaluate(() => {
    for (const key of ['bank', 'vip', 'xshop']) internals.V3P[key] = () => {};
    internals.showScreen('menu');
  });
  const field = page.getByRole('searchbox');
  const found = () => page.locator('.cfind + .cqs .cq b').allTextContents();
  for (const [typed, titles] of [
    ['BANK', ['Zezo Bank']],
    ['buy coins', ['Buy city coins']],
    ['coins buy', []],
    ['mortgage', ['Zezo Bank']],
    ['banco', []],
  ] as const) {
    await field.fill(typed);
    expect(await found(), typed).toEqual(titles);
  }
  await field.fill('banco');
  await page.getByText('Nothing found for "banco". Try another word.').waitFor();
  expect(await page.getByText('Explore the city').isVisible()).toBe(false);
  await field.fill('bank');
  await field.blur();
  await page.evaluate(() => internals.zezoPanel());
  expect(await found()).toEqual(['Zezo Bank']);
  await field.fill('');
  await page.getByText('Explore the city').waitFor();

  await pressExactly(page, 'Settings');
  await pressExactly(page, 'Español');
  await pressExactly(page, 'Menú');
  await field.fill('prestamos');
  expect(await found()).toEqual(['Banco Zezo']);
  await field.fill('alquilar');
  expect(await found()).toContain('Mercado de propiedades');
});

test('settings apply at once, after a reload and in other tabs', async () => {
  const page = await game.visit('/vobblehall/', { as: '@chooser' });
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  const other = await page.context().newPage();
  await other.goto('/vobblehall/');
  await other.waitForFunction(() => __zezoApi?.zezo().ready);

  await openSettings(page);
  await pressExactly(page, 'Smooth');
  await page.getByLabel('Sound effects').check();
  await page.getByLabel('Names and labels on the map').uncheck();
  await page.getByLabel('Open the menu when I tap a plot').uncheck();
  await pressExactly(page, 'Español');
  await page.getByRole('button', { name: 'Fluido', pressed: true }).waitFor();
  expect(await light(page)).toEqual([true, true]);
  await expect.poll(() => light(other)).toEqual([true, true]);
  await other.getByRole('button', { name: 'Inicio', exact: true }).waitFor();

  await page.reload();
  await pressExactly(page, 'Menú');
  await pressExactly(page, 'Ajustes');
  await page.getByRole('button', { name: 'Fluido', pressed: true }).waitFor();
  expect(await light(page)).toEqual([true, true]);
  expect(
    await page
      .getByRole('switch')
      .evaluateAll((all) => all.slice(-4).map((one) => (one as HTMLInputElement).checked)),
  ).toEqual([true, false, false, true]);
  await pressExactly(page, 'Nítido');
  expect(await light(page)).toEqual([false, false]);
});

test('without browser storage, settings last until the page is closed', async () => {
  const page = await game.visit('/vobblehall/', {
    before: () =>
      Object.defineProperty(window, 'localStorage', {
        get() {
          throw new DOMException('Blocked', 'SecurityError');
        },
      }),
  });
  await pressExactly(page, 'Menu');
  await pressExactly(page, 'Settings');
  await pressExactly(page, 'Smooth');
  await pressExactly(page, '中文');
  await pressExactly(page, '菜单');
  await pressExactly(page, '设置');
  await page.getByRole('button', { name: '流畅', pressed: true }).waitFor();
});

test('players only get enabled notifications', async () => {
  const page = await game.visit('/app/', { as: '@listener' });
  await openWithInternals(page);
  await page.evaluate(() => {
    internals.V3P.social = () => {};
    internals.V3P.soc = () => {};
    internals.showScreen('settings');
  });
  const notify = (kind: 'nMsg' | 'nChat', text: string, gap?: number) =>
    page.evaluate((args) => internals.zezoNotify(...args), [kind, text, gap] as const);
  expect(await notify('nChat', '💬 @anna: Home', 8000)).toBe(true);
  await page.getByText('@anna: Home').waitFor();
  expect(await notify('nChat', '💬 @anna: again', 8000)).toBe(false);
  await page.getByLabel('Private messages').uncheck();
  expect(await notify('nMsg', 'New message')).toBe(false);

  const background = page.getByLabel('Also when the game is in the background');
  await page.evaluate(() => {
    Notification.requestPermission = async () => 'denied';
  });
  await background.click();
  await page.getByText('Notifications are blocked.').waitFor();
  expect(await background.isChecked()).toBe(false);
  await page.evaluate(() => {
    Notification.requestPermission = async () => 'granted';
  });
  await background.click();
  await expect.poll(() => background.isChecked()).toBe(true);
  expect(await page.evaluate(() => JSON.parse(localStorage['korl-city-set']))).toMatchObject({
    nMsg: false,
    nSys: true,
  });
});

test('with a contrast theme, players can tell switches and colours apart', async () => {
  const page = await game.visit('/', { as: '@contrast', forcedColors: 'active' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  const differ = (one: Locator, other: Locator) =>
    expect.poll(async () => !(await one.screenshot()).equals(await other.screenshot())).toBe(true);
  await page.evaluate(() => __zezoApi?.panel('settings'));
  const choice = (name: RegExp) => page.getByRole('switch', { name });
  await differ(choice(/^Private messages/), choice(/^Also when the game/));

  await page.evaluate(() => __zezoApi?.panel('look'));
  await differ(page.getByLabel('Skin 4', { exact: true }), page.getByLabel('Skin 6', { exact: true }));
});
