import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { isLand, isRoad, maybePlaza, zoneXY } from '../records/plots.ts';
import type { PlotListing } from '../records/town.ts';
import { haveEarned } from './earned.ts';
import { openGame } from './game.ts';
import { approveAll, press, tryAgain, waitForMessage, write } from './player.ts';

const game = openGame({}, haveEarned('@dora'));
const PHONE = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };
const GONE = 'no longer for sale';

test("the browser's back and forward buttons work between offers, and the city stays as it was", async () => {
  const page = await game.visit('/', { as: '@anna' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.select(40, 40));
  const camera = () => page.evaluate(() => JSON.stringify(__zezoApi?.zezo().cam));
  const before = await camera();
  await page.getByRole('link', { name: 'Marketplace' }).first().click();
  const title = page.locator('.mkitem h3');
  const addresses: string[] = [];
  for (const place of [0, 1, 2]) {
    await page.locator('.mkcard a').nth(place).click();
    await page.waitForURL(/#market\?i=/);
    addresses.push(page.url());
    await title.waitFor();
  }
  await page.goBack();
  await page.waitForURL(addresses[1] ?? '');
  await page.goBack();
  await page.waitForURL(addresses[0] ?? '');
  await page.goForward();
  await page.waitForURL(addresses[1] ?? '');
  await page.getByRole('link', { name: 'Korl Zezo' }).first().click();
  await page.waitForURL(/#city$|\/$/);
  expect(await camera()).toBe(before);

  await page.goForward();
  for (const address of addresses) {
    await page.goto(address);
    await page.reload();
    await title.waitFor();
  }
});

test('a shop is bought on the page, sold on for $KORL by Korl Realty, and bought in the panel', async () => {
  const shop = await sellShop('@celia', 6000);
  const link = `/vobblehall/#market?i=${shop}`;
  const [ben, late] = [await player('@benny', link), await player('@dora', link)];
  for (const page of [ben, late])
    await page.locator('.mkitem').getByRole('button', { name: 'Buy' }).waitFor();
  const choose = (page: Page, price: string) =>
    page.locator('.mkitem').getByRole('button', { name: price }).click();
  const agree = (page: Page) => page.getByRole('dialog').getByRole('button', { name: 'Buy' }).click();
  // After the sale, the pages of others update at once.
  await choose(late, 'Buy 6,000 ¢');
  await choose(ben, 'Buy 6,000 ¢');
  await agree(ben);
  await ben.getByText("It's yours now!").waitFor();
  await agree(late);
  await late.getByText(GONE).first().waitFor();

  await ben.getByRole('button', { name: 'Show it' }).click();
  await ben.locator('#ctile').getByText('Lemonade Stand').first().waitFor();
  await ben.evaluate(() => __zezoApi?.panel('realty'));
  await ben.getByRole('button', { name: 'Sell for $KORL' }).click({ force: true });
  await waitForMessage(ben, 'Link your wallet first');
  const linkWallet = ben.locator('#cpanel').getByRole('button', { name: 'Link my wallet' });
  await ben.evaluate(() => testWallet?.misbehave({ approve: 'no' }));
  await linkWallet.click();
  await waitForMessage(ben, 'You cancelled.');
  await approveAll(ben);
  await linkWallet.click();
  await ben.getByText('Link a wallet first').waitFor({ state: 'detached' });
  await ben.getByRole('button', { name: 'Sell for $KORL' }).click();
  const price = ben.getByRole('dialog').getByRole('textbox');
  // The suggested price is the shop's value, as few players could pay the maximum.
  expect(Number((await price.inputValue()).replace(',', ''))).toBeLessThan(2000);
  await write(price, '999.9');
  await ben.getByRole('dialog').getByRole('button', { name: 'Sell' }).click();
  await ben.getByText('Write a whole number').waitFor();
  await write(price, '2,000');
  await ben.getByRole('dialog').getByRole('button', { name: 'Sell' }).click();
  await ben.getByText('For sale: 2,000 $KORL').waitFor();

  await late.evaluate(() => korlGo('zezo'));
  await late.getByRole('button', { name: 'Play full screen' }).click();
  await late.evaluate(() => __zezoApi?.go('mkt'));
  const panel = late.locator('#cpanel');
  await panel.getByLabel('Search the marketplace').fill('benny');
  await expect.poll(() => panel.locator('.mkcard').count()).toBeLessThan(2);
  await panel.getByRole('button', { name: /^Filters/ }).click();
  await panel.getByRole('button', { name: 'Refresh' }).click();
  await panel.locator('.mkcard', { hasText: '@benny' }).getByRole('link').click();
  await panel.getByRole('button', { name: '2,000 $KORL' }).click();
  await late.getByRole('button', { name: 'Continue' }).click();
  await panel.getByText("It's yours now!").waitFor();
});

test("a link works for an open offer, a sold one, and one whose market can't be reached", async () => {
  const offers = await view<PlotListing>('empire_market_list');
  const id = `p${offers[0]?.id}`;
  const guest = await game.visit(`/vobblehall/#market?i=${id}`, PHONE);
  await guest.locator('.mkitem').getByRole('button', { name: 'Sign in to buy' }).waitFor();
  await guest.goto('/vobblehall/#market?i=p999999');
  await guest.getByText(GONE).waitFor();
  await guest.locator('.mkcard').first().waitFor();

  await guest.route('**/empire_market_list?*', (route) => route.abort());
  await guest.goto(`/vobblehall/#market?i=${id}`);
  await guest.reload();
  await guest.getByText("This offer can't be shown right now").waitFor();
  await guest.unroute('**/empire_market_list?*');
  await tryAgain(guest);
  await guest.locator('.mkitem h3').waitFor();

  const app = await game.visit(`/vobblehall/?app=city#market?i=${id}`, PHONE);
  await app.locator('#cpanel .mkitem h3').click();
});

test('buttons on the Marketplace lead to screens in the city', async () => {
  const page = await game.visit('/vobblehall/#market', { as: '@anna' });
  await press(page, /^Art \d/);
  await page.locator('.mkcard a').first().click();
  await press(page, 'View the editions and buy');
  await page.locator('.nftwork').waitFor();
  await page.evaluate(() => korlGo('market'));
  await page.locator('.mkguest').getByRole('button', { name: 'Builder Centre' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'NFT Studio' }).click();
  await page.getByText('Create, mint and trade NFTs for $KORL').waitFor();
  await page.evaluate(() => korlGo('market'));
  await press(page, /^Property \d/);
  await page.locator('.mkcard a').first().click();
  await press(page, 'Show on the map');
  await page.locator('#ctile header b').waitFor();
});

test("a seller's profile in the city leads back to the offer", async () => {
  const page = await game.visit('/vobblehall/', { as: '@anna' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.getByRole('link', { name: 'Marketplace' }).first().click();
  await page.locator('.mkcard', { hasText: '@' }).getByRole('link').first().click();
  const seller = page.locator('.mkseller').first();
  const name = (await seller.textContent()) ?? '';
  const offer = page.url();
  await seller.click();
  await page.locator('#cpanel[data-v="profile"]').getByText(name).first().waitFor();
  await page.goBack();
  await page.waitForURL(offer);

  // The profile is now cached, and the way back works from other screens.
  await seller.click();
  await page.locator('#cpanel[data-v="profile"]').getByText(name).first().waitFor();
  await page.evaluate(() => __zezoApi?.go('earn'));
  await page.locator('#cpanel[data-v="earn"]').waitFor();
  await page.goBack();
  await page.locator('#cpanel[data-v="profile"]').getByText(name).first().waitFor();
  await page.goBack();
  await page.waitForURL(offer);
  await seller.waitFor();
});

test('search and filters work by keyboard alone', async () => {
  const page = await game.visit('/vobblehall/#market', { viewport: PHONE.viewport });
  const { keyboard } = page;
  await page.getByLabel('Search the marketplace').focus();
  await keyboard.type('diamond');
  const cards = page.locator('.mkcard');
  await expect.poll(() => cards.count()).toBe(4);
  await keyboard.press('Shift+Tab');
  await keyboard.press('Enter');
  const legendary = page.getByRole('checkbox', { name: 'Legendary' });
  while (!(await legendary.evaluate((box) => box.matches(':focus')))) await keyboard.press('Shift+Tab');
  await keyboard.press('Space');
  expect(await legendary.isChecked()).toBe(true);
  await page.getByLabel('Sort').focus();
  await keyboard.type('Highest');
  await expect.poll(() => cards.first().textContent()).toContain('Spire');
  await cards.first().getByRole('link').focus();
  await keyboard.press('Enter');
  await page.locator('.mkitem h3').waitFor();
});

async function view<Row>(name: string): Promise<Row[]> {
  return (await fetch(`${game.address}/rest/v1/${name}?select=*`)).json();
}

async function player(name: string, path: string) {
  const page = await game.visit(path, { as: name });
  await approveAll(page);
  return page;
}

/** Opens a first shop and puts it up for sale. Returns the offer's id in the Marketplace. */
async function sellShop(handle: string, p_price: number) {
  const { access_token: token } = await game.join(handle);
  const map = await view<{ x: number; y: number }>('empire_map');
  const used = new Set(map.map(({ x, y }) => `${x},${y}`));
  const plots = Array.from({ length: 6400 }, (_, index) => [index % 80, Math.floor(index / 80)] as const);
  const [p_x, p_y] = plots.find(
    ([x, y]) =>
      isLand(x, y) &&
      isRoad(x - 1, y) &&
      !maybePlaza(x, y) &&
      !used.has(`${x},${y}`) &&
      zoneXY(x, y) === 'industrial',
  ) ?? [0, 0];
  const act = (action: string, more = {}) => game.ask(`/rest/v1/rpc/${action}`, { p_x, p_y, ...more }, token);
  await act('empire_buy_land');
  await act('empire_build', { p_item: 'lemonade' });
  // Players without earnings can't give anything away, not even a coin below the shop's value.
  await act('empire_collect');
  await act('empire_list_sale2', { p_price });
  const offers = await view<PlotListing>('empire_market_list');
  return `p${offers.find(({ seller }) => seller === handle)?.id}`;
}
