import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { WEEK } from '../records/time.ts';
import { startOfWeek } from '../records/week.ts';
import { openGame } from './game.ts';

const game = openGame();
const phone = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true };

/** Waits until only this section is visible and its links are marked. */
async function shows(page: Page, section: 'zezo' | 'boards' | 'clans') {
  await page.waitForSelector(`body[data-tab="${section}"]`);
  const sections = page.locator('.tabsec:visible');
  expect(await sections.evaluateAll((all) => all.map(({ id }) => id))).toEqual([section]);
  const marked = await page.locator('#side .on').getAttribute('href');
  expect(marked).toBe(section === 'zezo' ? '#city' : `#${section}`);
}

test.each([
  ['', 'zezo', ''],
  ['#city?from=mail', 'zezo', '#city?from=mail'],
  ['#zezo', 'zezo', '#city'],
  ['#profile', 'zezo', '#city'],
  ['?clan=wolf', 'clans', ''],
  ['?clan=wolf#boards', 'boards', '#boards'],
] as const)('the address "%s" opens %s', async (address, section, hash) => {
  const page = await game.visit(`/vobblehall/${address}`);
  await page.waitForFunction(() => document.getElementById('navauth')?.hasChildNodes());
  await shows(page, section);
  expect(new URL(page.url()).hash).toBe(hash);
  expect(await page.evaluate(() => scrollY)).toBe(0);
});

test('every tab opens by its link, and leads back to the city', async () => {
  const page = await game.visit('/vobblehall/');
  const entries = () => page.evaluate(() => history.length);
  const before = await entries();
  const side = page.getByRole('navigation', { name: 'Sections', exact: true });
  await side.getByRole('link', { name: 'Clans' }).click();
  await shows(page, 'clans');
  await side.getByRole('link', { name: 'Weekly prizes' }).click();
  await shows(page, 'boards');
  await page.goBack();
  await shows(page, 'zezo');
  await side.getByRole('link', { name: 'Clans' }).click();
  await shows(page, 'clans');
  await side.getByRole('link', { name: 'Korl Zezo', exact: true }).click();
  await shows(page, 'zezo');
  expect(await entries()).toBe(before + 1);

  await page.evaluate(() => {
    location.hash = '#boards';
  });
  await shows(page, 'boards');
  await page.goBack();
  await shows(page, 'zezo');
  await page.goForward();
  await shows(page, 'boards');
});

test("other scripts of the page can open the game's screens", async () => {
  const page = await game.visit('/', { as: '@anna' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoPanel?.('soc', 'online'));
  await page.locator('.cparts [aria-current]', { hasText: 'Online' }).waitFor();
  expect(await page.evaluate(() => __mkItem?.('c1'))).toBe(true);
  await page.waitForURL(/#market/);
  expect(await page.evaluate(() => [__zezoSet?.().lang, __zezoStyle?.(), zezoT?.('Home')])).toEqual([
    'en',
    {},
    'Home',
  ]);
});

test("the week's leader links to their profile in the city, also on the page of prizes", async () => {
  const page = await game.visit('/', { as: '@anna' });
  const json = [{ handle: '@anna', growth: 5, zezo_points: 5, place: 1 }];
  await page.route('**/empire_week_wealth*', (route) => route.fulfill({ json }));
  await page.evaluate(() => korlGo('boards'));
  await page.locator('.cpodium button:enabled').click();
  await shows(page, 'zezo');
  await page.locator('#cpanel').getByText('How other players see you').waitFor();
});

test('the older games are disabled, except for a tip on two tabs', async () => {
  const page = await game.visit('/');
  const calls: string[] = [];
  page.on('request', (request) => calls.push(request.url()));
  await page.goto('/vobblehall/#home');
  await shows(page, 'zezo');
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  // The other tabs would have sent their first requests by now.
  await page.waitForTimeout(6000);
  const asleep =
    /desk_|daily_missions|weekly_challenges|clan_tags|my_wallet|mx_market|duels|korl_mood|trading\//;
  expect(calls.filter((address) => asleep.test(address))).toEqual([]);
  expect(await page.locator('a[href="#home"]:visible, a[href="#profile"]:visible').count()).toBe(0);
  for (const [tab, tip] of [
    ['boards', 'The top 3 empires of the Korl Zezo wealth race win AVAX in play money every week.'],
    ['clans', 'Team up with up to 10 traders.'],
  ] as const) {
    await page.goto(`/vobblehall/#${tab}`);
    await page.locator('.stip:visible', { hasText: tip }).waitFor();
    expect(await page.locator('.stip:visible').count()).toBe(1);
  }
});

test('the drawer on phones works by touch and by keyboard', async () => {
  const page = await game.visit('/vobblehall/', phone);
  const drawer = page.locator('#side');
  const menu = page.getByRole('button', { name: 'Open the menu' });
  const more = page.getByRole('button', { name: 'More sections' });

  await menu.tap();
  await drawer.getByRole('link', { name: 'Weekly prizes' }).tap();
  await shows(page, 'boards');
  await drawer.waitFor({ state: 'hidden' });

  await more.tap();
  await drawer.waitFor();
  await page.touchscreen.tap(370, 400);
  await drawer.waitFor({ state: 'hidden' });

  await menu.focus();
  await page.keyboard.press('Enter');
  await drawer.waitFor();
  await page.keyboard.press('Escape');
  await drawer.waitFor({ state: 'hidden' });
  await page.keyboard.press('Enter');
  await drawer.waitFor();
  // A second press right away would only open the drawer.
  await page.waitForTimeout(500);
  await page.keyboard.press('Enter');
  await shows(page, 'zezo');
  await drawer.waitFor({ state: 'hidden' });
  expect(await page.evaluate(() => document.querySelector('main')?.inert)).toBe(false);
});

test('the theme follows the system until the player chooses one', async () => {
  const page = await game.visit('/vobblehall/', { colorScheme: 'light' });
  await page.waitForSelector('[data-theme="light"]');
  await page.emulateMedia({ colorScheme: 'dark' });
  await page.waitForSelector('[data-theme="dark"]');
  await page.getByRole('button', { name: 'Switch light or dark mode' }).click();
  await page.reload();
  await page.waitForSelector('[data-theme="light"]');
});

test('the city opens while the list of AI traders is still loading', async () => {
  const page = await game.visit('/app/');
  await page.route('**/korl_bot_list*', () => {});
  await page.goto('/vobblehall/');
  await page.getByText('Build your own empire').waitFor();
});

test('the strip over the map tells of the weekly prize, also before there is one', async () => {
  const page = await game.visit('/vobblehall/');
  const strip = page.getByRole('link', { name: 'Weekly AVAX prize pot' });
  await strip.waitFor();
  // A city that is founded after Friday's closing bell has no prize before Monday.
  const monday = startOfWeek(new Date()).getTime() + WEEK;
  await game.pass((monday - Date.now()) / 1000 + 60, page);
  const pot = page.locator('#pzbpot');
  const potText = async () => {
    await game.pass(60, page);
    await page.reload();
    await pot.filter({ hasNotText: '…' }).waitFor({ state: 'attached' });
    return pot.textContent();
  };
  await expect.poll(potText).toMatch(/^(\$\d+|[\d.]+ AVAX)/);
  await strip.waitFor();
  expect(await strip.textContent()).toMatch(/Weekly prize pot (\$\d+|[\d.]+ AVAX) · Prize day in \d/);
  await pot.evaluate((element) => element.replaceChildren('Coming soon'));
  await strip.getByText('Coming soon').waitFor();

  // Players with email accounts can't win the prize.
  const { address } = game;
  const account = { handle: '@mailer', kind: 'email', at: '', rt: '', exp: 0 };
  await page.evaluate((player) => localStorage.setItem('korl-auth', JSON.stringify(player)), account);
  await page.goto(`${address}/vobblehall/`);
  await strip.waitFor({ state: 'hidden' });
});

test("an outdated browser shows a message, and doesn't start the game", async () => {
  const page = await game.visit('/', {
    before: () => Reflect.deleteProperty(HTMLElement.prototype, 'popover'),
  });
  await page.getByText('Please update yours.').waitFor();
  expect(await page.evaluate(() => typeof korlGo)).toBe('undefined');
});
