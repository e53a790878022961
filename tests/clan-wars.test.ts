import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { cornerAt, layOut } from '../vobblehall/features/clans/wars/layout.ts';
import { openGame } from './game.ts';

/** Players who join are in a clan with seven AI players. */
const game = openGame({}, async (call) => {
  await call.all`insert into clans (id, name, tag, logo) values (900, 'Oak Street', 'OAK', '{}')`;
  await call.all`update players set clan = 900 where id in (
    select owner from plots join players on players.id = owner where clan is null and not is_bot
    group by owner order by owner limit 7)`;
  await call.all`alter table players alter clan set default 900`;
});

/** Counts how often the city is drawn in half a second. */
function frames(page: Page) {
  return page.evaluate(async () => {
    const surface = document.querySelector<HTMLCanvasElement>('#ccv')?.getContext('2d');
    if (!surface) return -1;
    let drawn = 0;
    const { setTransform } = surface;
    surface.setTransform = (...matrix: unknown[]) => {
      drawn++;
      Reflect.apply(setTransform, surface, matrix);
    };
    await new Promise((done) => setTimeout(done, 500));
    surface.setTransform = setTransform;
    return drawn;
  });
}

test("a member attacks a district on the map of the wars, while the city isn't drawn", async () => {
  const page = await game.visit('/', { as: '@anna', drawsMap: true });
  await page.locator('.cgwar').waitFor({ state: 'attached' });
  await page.locator('.cgwar').click();
  const map = page.getByRole('dialog', { name: 'Clan Wars' });
  await map.getByText('[OAK] 8/10 members · 3 attacks left today').waitFor();
  // A recent update of the city may still cause one drawing.
  await expect.poll(() => frames(page)).toBe(0);
  await map.getByRole('button', { name: /Ranking/ }).click();
  await map.getByText(/^The clan with the most points in a district on Sunday night holds it/).waitFor();
  await map.getByRole('button', { name: /Hide/ }).click();
  const bar = (await page.locator('.cwbar').boundingBox())?.height ?? 0;
  const { z, ox, oy } = layOut(page.viewportSize() ?? { width: 0, height: 0 }, bar, { zm: 1, px: 0, py: 0 });
  const [left, top] = cornerAt(14.5, 14.5);
  // The name of a district is drawn over the district behind it.
  await page.mouse.click(ox + left * z, oy + (top - 62) * z);
  await map.getByText('Late Shift').waitFor();
  await map.getByRole('button', { name: 'Attack for [OAK] · 3 left' }).click();
  await page.getByText('+103 points').waitFor();
  await map.getByRole('button', { name: 'Attack for [OAK] · 2 left' }).waitFor();
  await page.keyboard.press('Escape');
  await map.waitFor({ state: 'detached' });
  await expect.poll(() => frames(page)).toBeGreaterThan(0);
});

test('a guest sees the districts, and is led to the sign-in', async () => {
  const page = await game.visit('/');
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  await page.evaluate(() => __zezoApi?.panel('wars'));
  await page.getByRole('button', { name: 'Open the Clan Wars map' }).click();
  await page.getByText('Sign in to fight for your clan').waitFor();
  await page.mouse.click(640, 400);
  await page.getByRole('button', { name: 'Sign in to attack' }).click();
  await page.getByRole('dialog', { name: 'Clan Wars' }).waitFor({ state: 'detached' });
});

test('the map retries after an error, but not every second', async () => {
  const page = await game.visit('/', { as: '@ben' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  let requests = 0;
  await page.route('**/rpc/wars_state', (route) => {
    requests++;
    return route.fulfill({ status: 500, json: { message: 'busy' } });
  });
  await page.evaluate(() => __warsOpen?.());
  await page.getByText(/^Clan Wars could not load: /).waitFor();
  await page.waitForTimeout(2500);
  expect(requests).toBe(1);
  await page.getByRole('dialog').getByRole('button', { name: 'Try again' }).click();
  await expect.poll(() => requests).toBe(2);
  await page.unroute('**/rpc/wars_state');
  await page.evaluate(() => {
    const { now } = Date;
    Date.now = () => now() + 20_000;
  });
  await page.getByText('[OAK]').first().waitFor();
});
