import { expect, test } from 'vitest';
import type { HuntWeek } from '../records/worlds/lakes/hunt.ts';
import { LO } from '../records/worlds/lakes/layout.ts';
import { openFirstShop } from './first-shop.ts';
import { openGame } from './game.ts';
import { city, positionOf, select } from './on-the-map.ts';
import { waitForMessage } from './player.ts';

const game = openGame();
const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

test('a newcomer dances at the lakes, likes a house, sleeps there, and finds a treasure in the grass', async () => {
  const { access_token: token } = await game.join('@lake_guest');
  await openFirstShop(game, token);
  const page = await game.visit('/', { ...phone, as: '@lake_guest' });
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  const tabs = page.locator('.ctabs');
  await tabs.getByRole('button', { name: 'Menu' }).click();
  await page.evaluate(() => __zezoApi?.panel('hood'));
  await page.getByRole('button', { name: 'House parties' }).click();
  await page.getByRole('button', { name: 'Join' }).first().click();
  await waitForMessage(page, 'You joined!');
  await page.waitForFunction(() => __zezoApi?.zezo().world === 4);

  const house = (await city(page)).sel;
  if (house) await select(page, house);
  const card = page.locator('#ctile');
  await card.getByRole('button', { name: 'You are at this party' }).waitFor();
  // Players only earn coins for likes after some days, so newcomers aren't promised any.
  await card.getByRole('button', { name: 'Like', exact: true }).click();
  await card.getByRole('button', { name: 'Liked today' }).waitFor();
  await card.getByRole('button', { name: /Stay a night/ }).click();
  await page.getByRole('button', { name: 'Stay the night' }).click();
  await card.getByRole('button', { name: 'You are staying here' }).waitFor();

  const { spots } = await game.ask<HuntWeek>('/rest/v1/rpc/empire_wk_hunt_me', {}, token);
  const [spot] = spots;
  await page.locator('.chunt .crow button').first().click();
  await page.locator('.menuopen').waitFor({ state: 'detached' });
  const { x, y } = await positionOf(page, { x: LO + (spot?.u ?? 0), y: LO + (spot?.v ?? 0) });
  await page.touchscreen.tap(x, y);
  await waitForMessage(page, 'Treasure found! +150');
  await page.getByText('Weekly treasure hunt · 1/8 found').waitFor({ state: 'attached' });
  expect((await game.ask<HuntWeek>('/rest/v1/rpc/empire_wk_hunt_me', {}, token)).spots[0]?.found).toBe(true);
});
