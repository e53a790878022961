import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { land } from '../records/land/land-sale.ts';
import { blockOf, isLand, isRoad, maybePlaza, plotKey, zoneXY } from '../records/plots.ts';
import { openGame } from './game.ts';
import { city, type Point, select, tap } from './on-the-map.ts';
import { tokenOf, waitForMessage, write } from './player.ts';

const game = openGame();

test('a newcomer creates an account, buys a plot, opens a shop, and moves and sells it', async () => {
  const page = await game.visit('/');
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).first().click();
  const waitForText = (text: string) => page.getByText(text).first().waitFor();
  const agree = (name: string) => page.getByRole('dialog').getByRole('button', { name, exact: true }).click();
  await press('Email account');
  await press('Create account');
  const account = page.getByRole('dialog');
  await write(account.getByLabel('Username'), 'newcomer');
  await account.getByText('@newcomer is free.').waitFor();
  await write(account.getByLabel('Email'), 'newcomer@example.com');
  await write(account.getByLabel('Password'), 'lives off a shop');
  await page.keyboard.press('Enter');

  await press('Show me');
  await waitForText('Free land');
  const [shop, home] = await cheapNeighbours(page);
  await select(page, shop);
  await press('Buy this plot');
  await waitForText('Earn rent every day');
  await press(/Lemonade Stand/);
  await agree('Build');
  await waitForMessage(page, 'Lemonade Stand built!');
  await press(/^[1-9]\d* ¢ · Collect/);
  await waitForMessage(page, 'rent collected');

  await press('My empire');
  await select(page, home);
  await press('Buy this plot');
  await press(/Tent/);
  await agree('Build');
  await waitForMessage(page, 'Tent built!');
  await press('Turn');
  await waitForMessage(page, 'Turned');
  const turn = (key: string) => __zezoApi?.zezo().map[key]?.rot;
  expect(await page.evaluate(turn, plotKey(home.x, home.y))).toEqual(expect.any(Number));

  // Before the player's own data arrives, the card can't show any earnings.
  let answer = () => {};
  const later = new Promise<void>((done) => {
    answer = done;
  });
  await page.route('**/rpc/empire_me', (route) => later.then(() => route.continue()));
  await page.reload();
  await page.waitForFunction((key) => __zezoApi?.zezo().map[key], plotKey(shop.x, shop.y));
  await select(page, shop);
  await page.locator('#ctile').getByText('Yours').waitFor();
  expect(await page.getByRole('button', { name: 'Sell building' }).count()).toBe(0);
  answer();
  await press(/Sell building/);
  await agree('Sell');
  await waitForMessage(page, 'Sold for 3,000 ¢');
  await select(page, home);
  await press('Move');
  await tap(page, shop);
  await waitForMessage(page, 'Moved');
  await press(/Sell building/);
  await agree('Sell');
  await waitForMessage(page, 'Sold for 1,200 ¢');
  await press('Sell land');
  await agree('Sell');
  await waitForText('Free land');
});

test("the card explains why a player can't buy a plot", async () => {
  const guest = await game.visit('/');
  const [plot, other] = await cheapNeighbours(guest);
  await select(guest, plot);
  await guest.getByText('Sign in to buy land.').waitFor();
  await select(guest, await freeInDistrict(guest));
  await guest.getByText('Only their members can build here.').waitFor();

  const page = await game.visit('/', { as: '@late' });
  const buy = page.getByRole('button', { name: 'Buy this plot' });
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  await select(page, plot);
  await expect.poll(() => buy.isEnabled()).toBe(true);
  const { access_token } = await game.join('@quick');
  await page.route('**/rpc/empire_buy_land', async (route) => {
    await game.ask('/rest/v1/rpc/empire_buy_land', { p_x: plot.x, p_y: plot.y }, access_token);
    await route.continue();
  });
  await buy.click();
  await page.getByText('Someone just bought this plot.').waitFor();
  await page.getByText('Owner: @quick').waitFor();

  const token = await tokenOf(page);
  const me = await game.ask<object>('/rest/v1/rpc/empire_me', {}, token);
  for (const [balance, text] of [
    [50, 'You need 1,000 ¢ more. Collect your rent'],
    [-50, 'You are in debt. Sell something or trade back into profit first.'],
  ] as const) {
    await page.route('**/rpc/empire_me', (route) => route.fulfill({ json: { ...me, balance, tiles: 1 } }));
    await page.reload();
    await page.waitForFunction(() => __zezoApi?.zezo().ready);
    await select(page, other);
    await page.getByText(text).waitFor();
    expect(await buy.isEnabled()).toBe(false);
  }
});

test('the first session works by keyboard alone', async () => {
  const page = await game.visit('/', { as: '@keys' });
  const keys = async (...names: string[]) => {
    for (const name of names) await page.keyboard.press(name);
  };
  const focused = () => page.evaluate(() => document.activeElement?.textContent);
  await page.getByRole('button', { name: 'Show me' }).first().focus();
  await keys('Enter');
  await expect.poll(() => page.getByRole('button', { name: 'Buy this plot' }).isEnabled()).toBe(true);
  await keys('Tab');
  expect(await focused()).toBe('Buy this plot');
  await keys('Enter');
  await page.getByText('Earn rent every day').waitFor();
  await keys('Tab');
  expect(await focused()).toContain('Lemonade Stand');
  await keys('Enter', 'Tab', 'Enter');
  await page.getByText('Collect your first rent').first().waitFor();

  const select = async (...arrows: string[]) => {
    await page.locator('#ccv').focus();
    await keys(...arrows, 'Enter');
    return (await city(page)).sel;
  };
  const { x = 0, y = 0 } = (await select('ArrowRight')) ?? {};
  expect(await select('ArrowRight', 'ArrowRight', 'ArrowLeft', 'ArrowDown')).toEqual({ x: x + 1, y: y + 1 });
});

test("on phones, a tapped plot's card scrolls into view, and so does a tab's screen", async () => {
  const page = await game.visit('/', {
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
  });
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  const panel = page.locator('#cpanel');
  const top = async (text: string | RegExp) => (await panel.getByText(text).first().boundingBox())?.y;
  await panel.getByRole('button', { name: 'Build', exact: true }).tap();
  await panel.evaluate((scrolled) => scrolled.scrollBy(0, 900));
  // The sheet covers the map until it is closed.
  const sheet = page.locator('.menuopen #cpanel');
  await sheet.waitFor();
  await page.locator('.ctabs').tap({ position: { x: 180, y: 11 } });
  await sheet.waitFor({ state: 'detached' });
  // The sheet has moved it aside.
  const height = async () => (await page.locator('#ccv').boundingBox())?.y;
  await expect.poll(height).toBeGreaterThan(0);
  await page.touchscreen.tap(195, 204);
  await expect.poll(() => top(/^Plot /)).toBeGreaterThan(300);
  await panel.getByRole('button', { name: 'Menu' }).tap();
  await expect.poll(() => top('Explore the city')).toBeLessThan(480);
});

/** Two neighbouring free plots beside a street, where land is cheapest. */
async function cheapNeighbours(page: Page): Promise<[Point, Point]> {
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  const used = new Set(await page.evaluate(() => Object.keys(__zezoApi?.zezo().map ?? {})));
  const isFree = (x: number, y: number) => isLand(x, y) && !maybePlaza(x, y) && !used.has(plotKey(x, y));
  for (let x = 0; x < 60; x++)
    for (let y = 56; y < 80; y++) {
      const isCheap = zoneXY(x, y) === 'industrial' && isRoad(x - 1, y);
      if (isCheap && isFree(x, y) && isFree(x, y + 1))
        return [
          { x, y },
          { x, y: y + 1 },
        ];
    }
  throw new Error('All industrial land is taken.');
}

/** A free plot in a clan's district. */
async function freeInDistrict(page: Page) {
  const { blocks, taken } = await page.evaluate(() => {
    const { dist = {}, map = {} } = __zezoApi?.zezo() ?? {};
    return { blocks: Object.keys(dist), taken: Object.keys(map) };
  });
  const plot = land.find(({ x, y }) => blocks.includes(`${blockOf(x, y)}`) && !taken.includes(plotKey(x, y)));
  if (!plot) throw new Error('All districts are full.');
  return plot;
}
