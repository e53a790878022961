import { expect, test } from 'vitest';
import { welcomeWithShop } from '../backend/testing/land.ts';
import { openGame } from './game.ts';
import { city } from './on-the-map.ts';
import { press, waitForMessage } from './player.ts';

/** Players who join own a coffee bar beside Market Square. */
const game = openGame({}, async (call) => {
  await welcomeWithShop(call, 'coffee', { x: 32, y: 21, hours: 3 });
});

/** In seconds. */
const HOUR = 3600;
const phone = { viewport: { width: 360, height: 640 }, hasTouch: true, isMobile: true };

test('a player finds a neighbour and a place to meet, also from another map', async () => {
  await game.join('@ben');
  const anna = await game.visit('/vobblehall/', { as: '@anna', ...phone });
  await anna.waitForFunction(() => __zezoApi?.zezo().ready);
  await anna.evaluate(() => __zezoApi?.world(1));
  await anna.waitForFunction(() => __zezoApi?.zezo().world === 1);
  await press(anna, 'Social');
  await press(anna, 'Online');
  await press(anna, 'Neighbours & meeting points');
  await press(anna, 'Visit @ben');
  expect((await city(anna)).sel).toEqual({ x: 32, y: 21 });
  expect(await anna.evaluate(() => __zezoApi?.zezo().world)).toBe(0);
  const card = anna.locator('#ctile');
  await card.getByRole('button', { name: 'Like this city' }).waitFor();
  await anna.evaluate(() => __zezoApi?.panel('hood'));
  await press(anna, /Market Square/);
  await anna.getByText('A good place to meet').waitFor();
});

test('a double press on "Like" doesn\'t leave for the other city', async () => {
  const dora = await game.visit('/', { as: '@dora', ...phone });
  await dora.waitForFunction(() => __zezoApi?.zezo().me);
  const card = dora.locator('#ctile');
  const visit = card.getByRole('button', { name: 'Visit', exact: true });
  // One plot may lead to another that contains the neighbour's home.
  for (const index of [0, 1]) {
    if (await visit.count()) break;
    await dora.evaluate((at) => {
      const plots = Object.values(__zezoApi?.zezo().map ?? {});
      const plot = plots.filter(({ handle, item }) => handle === '@WaffleWarden' && item !== 'road')[at];
      if (plot) __zezoApi?.select(plot.x, plot.y);
    }, index);
  }
  const places = () =>
    card.locator('[data-group="owner"]').evaluate((row) => {
      const [, like, ...others] = [...row.children].map((button) => button.getBoundingClientRect());
      return row.isConnected && others.map(({ left, top }) => [Math.round(left), top - (like?.top ?? 0)]);
    });
  const besideIt = [[expect.any(Number), 0]];
  await expect.poll(places).toEqual(besideIt);
  const before = await places();
  await press(dora, 'Like this city');
  await card.getByRole('button', { name: 'Liked' }).waitFor();
  await expect.poll(places).toEqual(before);
});

test('after two days away, players are greeted once, and only then offered the app', async () => {
  const userAgent = 'Mozilla/5.0 (Linux; Android 14; Pixel 8) Chrome/126.0 Mobile Safari/537.36';
  const anna = await game.visit('/vobblehall/', { as: '@carla', ...phone, userAgent });
  await anna.waitForFunction(() => localStorage.getItem('korl-city-last')?.includes('@carla'));
  // A page of the same origin without the game, which would overwrite the time of the visit.
  await anna.goto(`${game.address}/favicon.ico`);
  await anna.evaluate(() => {
    const visits: Record<string, { at: number }> = JSON.parse(localStorage['korl-city-last']);
    for (const visit of Object.values(visits)) visit.at -= 49 * 3_600_000;
    localStorage['korl-city-last'] = JSON.stringify(visits);
    const balances: Record<string, number> = JSON.parse(localStorage['korl-city-bal']);
    for (const player in balances) balances[player] = Number(balances[player]) - 5000;
    localStorage['korl-city-bal'] = JSON.stringify(balances);
    const ripe = { id: 1, at: new Date(), text: '🥕 Carrot · all ripe', screen: 'village', world: 2 };
    localStorage['korl-city-notices'] = JSON.stringify({ '@carla': [ripe] });
  });
  // On the Marketplace, which also loads the city, the greeting must not open.
  await anna.goto(`${game.address}/vobblehall/#market`);
  const card = anna.getByRole('dialog', { name: 'Welcome back!' });
  await anna.waitForFunction(() => __zezoApi?.zezo().ready);
  await anna.waitForTimeout(3000);
  expect(await card.count()).toBe(0);
  await anna.evaluate(() => korlGo('zezo'));
  await card.getByText('You were away 2 days.').waitFor();
  // The new rent isn't included, as it is less.
  expect(await card.innerText()).toMatch(/5,000 ¢\s+more than when you left/);
  expect(await anna.getByText('since your last visit').count()).toBe(0);
  // Longer than the delay before the app is offered.
  await anna.waitForTimeout(4000);
  const offer = anna.getByRole('dialog', { name: 'Get the KORL Zezo App' });
  expect(await offer.count()).toBe(0);
  const daily = anna.getByRole('dialog', { name: 'Daily login reward' });
  // Delays the response until the daily reward is open, which mustn't wait for it.
  await anna.route('**/empire_collect', async (route) => {
    await daily.waitFor();
    await route.continue();
  });
  await card.getByRole('button', { name: 'Collect rent' }).click();
  await waitForMessage(anna, 'rent collected');
  await daily.getByRole('button', { name: 'Claim' }).click();
  await offer.getByRole('button', { name: 'Keep playing in the browser' }).click();

  await anna.reload();
  await anna.waitForFunction(() => __zezoApi?.zezo().ready);
  expect(await card.count()).toBe(0);
  // The greeting still leads to the other rewards after the rent was collected.
  await anna.locator('#cpanel').getByText('Carrot · all ripe').waitFor({ state: 'attached' });
});

test('on a page that stays open, the greeting shows the current state', async () => {
  const anna = await game.visit('/vobblehall/', { as: '@dora', ...phone });
  await anna.locator('html[data-greeted-gifts]').waitFor();
  const greeting = anna.getByRole('dialog', { name: 'Welcome back!' });
  await game.pass(10 * HOUR, anna);
  await greeting.getByText('You were away 10 hours.').waitFor();
  await game.pass(72 * HOUR, anna);
  await greeting.getByText('You were away 3 days.').waitFor();
  expect(await greeting.count()).toBe(1);
  await greeting.getByRole('button', { name: 'Play' }).click();

  await anna.evaluate(() => __zezoApi?.panel('earn'));
  const claim = anna.locator('#cpanel').getByRole('button', { name: /^Claim .*¢$/ });
  await claim.waitFor();
  await anna.evaluate(() => localStorage.removeItem('korl-city-dpop'));
  await game.pass(10 * HOUR, anna);
  // The greeting would now offer the reward, but waits until the player is back on Home.
  await anna.waitForFunction(() => localStorage['korl-city-dpop']);
  await claim.click();
  await waitForMessage(anna, 'day 1 streak');
  await anna.locator('.ctabs').getByRole('button', { name: 'Home' }).tap();
  await greeting.waitFor();
  expect(await greeting.getByRole('button', { name: /^Daily reward/ }).count()).toBe(0);
});
