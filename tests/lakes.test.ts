import { expect, test } from 'vitest';
import type { LakesData } from '../records/worlds/lakes/lakes.ts';
import { LO, LS, lkLot } from '../records/worlds/lakes/layout.ts';
import { openGame } from './game.ts';
import { city, positionOf } from './on-the-map.ts';

const game = openGame();
const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

test("a guest on a phone finds the neighbours' houses, looks into every room, and flies home", async () => {
  const page = await game.visit('/', phone);
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  await page.locator('.ctabs').getByRole('button', { name: 'Menu' }).click();
  await page.evaluate(() => __zezoApi?.panel('airport'));
  await page.getByRole('button', { name: 'Visit Korl Lakes' }).click();
  await page.waitForFunction(() => __zezoApi?.zezo().world === 4);
  const houses = page.locator('#cpanel .cfly', { has: page.getByRole('heading', { name: 'Houses' }) });
  const rows = houses.locator('> div');
  await rows.nth(9).waitFor();
  expect(await rows.count()).toBe(10);
  const { lots } = await game.ask<LakesData>('/rest/v1/rpc/empire_hl_all');
  const owner = lots.find(({ id }) => id === 16)?.owner ?? '';
  // The panel opens over the map.
  await page.locator('.ctabs').getByRole('button', { name: 'Lakes' }).click();
  await page.locator('.menuopen').waitFor();
  await rows.filter({ hasText: owner }).getByRole('button').click();
  const card = page.locator('#ctile');
  await card.getByText('Lot 16 · Korl Lakes').waitFor();
  expect(await page.evaluate(() => __zezoApi?.zezo().zoom)).toBeGreaterThanOrEqual(1.25);
  // The panel has closed to show the house. A tap on the house opens it again.
  await page.locator('.menuopen').waitFor({ state: 'detached' });
  const { u0 = 0, v0 = 0 } = lkLot(16) ?? {};
  const awayFromMiddle = async () => {
    const house = await positionOf(page, { x: LO + u0 + LS / 2 - 0.5, y: LO + v0 + LS / 2 - 0.5 });
    const map = await page.locator('#ccv').boundingBox();
    return house.y - (map?.y ?? 0) - (map?.height ?? 0) / 2;
  };
  await expect.poll(awayFromMiddle).toBeCloseTo(0, -1);
  await page.locator('#ccv').tap();
  await card.getByRole('button', { name: '1st floor' }).click();
  await card.getByRole('button', { name: '1st floor', pressed: true }).waitFor();
  const isBesidePanel = async () => {
    const { sel } = await city(page);
    const { y = 0 } = (await page.locator('#cpanel').boundingBox()) ?? {};
    return sel ? (await positionOf(page, sel)).y < y : false;
  };
  await expect.poll(isBesidePanel).toBe(true);
  // The Builder Centre is in the park.
  await page.evaluate(() => __zezoApi?.select(345, 317));
  await card.getByRole('button', { name: 'Open the Builder Centre' }).waitFor();
  await page.locator('.v5wbar').getByRole('button', { name: 'Korl Zezo' }).tap();
  await page.waitForFunction(() => __zezoApi?.zezo().world === 0);
});
