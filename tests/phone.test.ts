import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';

const game = openGame({ WALLET_RELAY: 'project' });
const portrait = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true };

interface PhoneApp extends Window {
  /** Calls from the page to the phone app, such as "vibrate 8". */
  asked: string[];
  /** The wallet app's answer to all requests. */
  wallet: object;
  sound?: AudioContext;
}

/** Simulates the phone app around the page. */
function phoneApp() {
  const app = window as unknown as PhoneApp;
  app.asked = [];
  app.wallet = { ok: false, error: { message: 'NO_WALLET' } };
  const recorder = (name: string) => (value?: unknown) => {
    app.asked.push([name, value].join(' ').trim());
  };
  globalThis.DeduVevu = {
    openUrl: recorder('open'),
    vibrate: recorder('vibrate'),
    setOrientation: recorder('turn'),
    getWallet: recorder('get wallet'),
    version: () => '3.1',
    walletInstalled: () => 0,
    hasApp: (store) => store === 'io.metamask',
    openWalletLink(address) {
      recorder('link')(address);
      return true;
    },
    walletRequest(id, request) {
      recorder('wallet')(JSON.parse(request).method);
      setTimeout(() => __zezoWallet?.(id, JSON.stringify(app.wallet)));
    },
  };
  window.AudioContext = class extends AudioContext {
    constructor() {
      super();
      app.sound = this;
    }
  };
}

function openApp(path = '', as?: string) {
  return game.visit(`/vobblehall/${path}`, { ...portrait, before: phoneApp, ...(as && { as }) });
}

/** Returns the calls to the phone app since the last check. */
function appCalls(page: Page) {
  return page.evaluate(() => (window as unknown as PhoneApp).asked.splice(0));
}

function back(page: Page) {
  return page.evaluate(() => __zezoBack?.());
}

test('in the phone app, the city fills the screen, and the back button closes its sheets', async () => {
  const page = await openApp('#boards');
  const tabs = page.getByRole('navigation', { name: 'Game' });
  const panel = page.locator('#cpanel');
  await tabs.waitFor();
  expect(await page.locator('.tabsec:visible').getAttribute('id')).toBe('zezo');
  expect(await page.locator('.cmapw').boundingBox()).toEqual({ x: 0, y: 0, width: 390, height: 780 });
  expect(await appCalls(page)).toEqual(['turn auto']);
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  await expect.poll(() => page.evaluate(() => __zezoApi?.zezo().zoom)).toBe(0.62);

  await tabs.getByRole('button', { name: 'Build' }).tap();
  await panel.getByText('Sign in to build').waitFor();
  expect(await appCalls(page)).toEqual(['vibrate 8', 'vibrate 6']);
  await tabs.getByRole('button', { name: 'Menu' }).tap();
  await panel.getByText('Explore the city').waitFor();
  expect(await tabs.locator('.on').textContent()).toContain('Menu');
  expect(await back(page)).toBe(true);
  await panel.waitFor({ state: 'hidden' });
  expect(await back(page)).toBe(false);

  await page.evaluate(() => __zezoApi?.select(34, 34));
  await tabs.getByRole('button', { name: 'Menu' }).tap();
  const upperEdge = async (part: Locator) => Math.round((await part.boundingBox())?.y ?? Number.NaN);
  // The menu starts with its search field.
  await expect.poll(() => upperEdge(panel.getByRole('searchbox'))).toBeLessThan(300);
  // The handle moves the sheet even if its content is scrolled.
  await panel.evaluate((sheet) => sheet.scrollTo(0, 150));
  const device = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...ys: number[]) =>
    device.send('Input.dispatchTouchEvent', { type, touchPoints: ys.map((y) => ({ x: 195, y })) });
  await expect.poll(() => upperEdge(panel)).toBe(224);
  await touch('touchStart', 235);
  for (const y of [260, 300, 380]) await touch('touchMove', y);
  await touch('touchEnd');
  await panel.waitFor({ state: 'hidden' });

  const emotes = page.getByRole('dialog', { name: 'Emotes and map chat' });
  for (const _ of 'ab') await page.getByRole('button', { name: 'Emotes and map chat' }).tap();
  await emotes.waitFor();
  expect([await back(page), await back(page)]).toEqual([true, false]);
  await emotes.waitFor({ state: 'hidden' });

  await page.getByRole('button', { name: 'Account and settings' }).tap();
  await page.getByRole('button', { name: 'Sign in with email' }).tap();
  const account = page.getByRole('dialog', { name: 'KORLAN account' });
  await account.waitFor();
  expect([await back(page), await back(page)]).toEqual([true, false]);
  await account.waitFor({ state: 'hidden' });

  await appCalls(page);
  await page.evaluate(() => {
    location.hash = '#how';
  });
  await expect.poll(() => appCalls(page)).toEqual([`open ${game.address}/vobblehall/#how`]);
  expect(await page.locator('.tabsec:visible').getAttribute('id')).toBe('zezo');
  expect(new URL(page.url()).hash).toBe('#city');
});

test('the selected plot is visible beside the sheet, in every orientation of the map and the phone', async () => {
  const page = await openApp();
  await page.evaluate(() => localStorage.setItem('korl-maprot', '{"0":1}'));
  await page.reload();
  await page.getByRole('navigation', { name: 'Game' }).waitFor();
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  const select = (x: number, y: number) => page.evaluate((at) => __zezoApi?.select(...at), [x, y] as const);
  /** Relative to the map, as its canvas moves with the sheet. */
  const plot = () =>
    page.evaluate(() => {
      const { sel } = __zezoApi?.zezo() ?? {};
      const at = sel && __zezoApi?.onCanvas(sel.x, sel.y);
      const picture = document.getElementById('ccv')?.getBoundingClientRect();
      const map = document.querySelector('.cmapw')?.getBoundingClientRect();
      return at && picture && map && { x: at.x + picture.x - map.x, y: at.y + picture.y - map.y };
    });
  const near = (value: number) => expect.closeTo(value, 0);

  await page.getByRole('button', { name: 'Home', exact: true }).tap();
  await select(12, 50);
  await expect.poll(plot).toEqual({ x: near(195), y: near((780 - 557) / 2 + 12) });
  await page.setViewportSize({ width: 844, height: 390 });
  await expect.poll(plot).toEqual({ x: near((770 - 439) / 2 + 12), y: near(195) });
  await select(50, 12);
  await expect.poll(plot).toEqual({ x: near((770 - 439) / 2 + 12), y: near(195) });
});

test('the settings include sound, vibration, orientation and battery saver', async () => {
  const page = await openApp();
  await page.evaluate(() => localStorage.setItem('korl-city-set', '{"gfx":"low","snd":0}'));
  await page.reload();
  const account = page.getByRole('button', { name: 'Account and settings' });
  await account.tap();
  expect(await appCalls(page)).toEqual(['turn auto', 'vibrate 8']);
  const state = () => page.evaluate(() => (window as unknown as PhoneApp).sound?.state);
  await expect.poll(state).toBe('running');
  await page.evaluate(() => (window as unknown as PhoneApp).sound?.suspend());
  await page.evaluate(() => __zezoResume?.());
  await expect.poll(state).toBe('running');

  const light = () => page.evaluate(() => [__zezoApi?.zezo().lq, __zezoApi?.zezo().lqLock]);
  await page.getByLabel('Battery saver').check();
  expect(await light()).toEqual([true, true]);
  await page.getByLabel('Battery saver').uncheck();
  expect(await light()).toEqual([true, true]);
  await page.getByLabel('Always landscape').check();
  await page.getByLabel('Vibration').uncheck();
  expect(await appCalls(page)).toEqual(['vibrate 15', 'turn landscape', 'vibrate 15']);
  expect(await page.evaluate(() => JSON.parse(localStorage['korl-city-set']))).toMatchObject({
    gfx: 'low',
    snd: true,
    vib: false,
    land: true,
    eco: false,
  });
  await page.reload();
  await account.tap();
  expect(await appCalls(page)).toEqual(['turn landscape']);
});

test('the phone app returns a sign-in, and asks the wallet app', async () => {
  const page = await openApp();
  const account = page.getByRole('button', { name: 'Account and settings' });
  await account.tap();
  // Home has such a button, too, until its sheet is closed.
  const sheet = page.getByRole('dialog', { name: 'Your account' });
  await sheet.getByRole('button', { name: 'Sign in with X' }).tap();
  await page.waitForURL('**/outside/x/**');
  const { access_token, refresh_token } = await game.join('@noor');
  const tokens = new URLSearchParams({ access_token, refresh_token, expires_in: '3600' });
  await page.goto(`/vobblehall/#${tokens}`);
  await account.locator('[data-face="@noor"]').waitFor();

  const connect = async () => {
    await account.tap();
    await page.getByRole('button', { name: 'Connect a wallet' }).tap();
    await page.getByRole('button', { name: 'KORL Wallet' }).tap();
  };
  await connect();
  await page.getByRole('button', { name: 'Get the KORL wallet' }).tap();
  expect(await appCalls(page)).toEqual(expect.arrayContaining(['wallet eth_requestAccounts', 'get wallet']));
  await page.evaluate(() => {
    (window as unknown as PhoneApp).wallet = { ok: true, result: [`0x${'ab'.repeat(20)}`] };
  });
  await connect();
  await page.getByText('Wallet connected').waitFor();
  await page.reload();
  await account.tap();
  await page.getByText('0xabab…abab · KORL Wallet').waitFor();
  await page.getByRole('button', { name: 'Sign out' }).tap();
  await expect.poll(() => page.evaluate(() => __zezoApi?.who())).toBeNull();
});

/** Replaces the relay, and connects a single wallet. */
const relay = `export const startRelay = async ({ showLink }) => {
  let accounts;
  return {
    accounts: () => accounts,
    connect: async () => {
      showLink('wc:1@2');
      return (accounts = ['0x${'cd'.repeat(20)}']);
    },
    request: async (method) => method,
    appLink: () => 'javascript:stolen',
    end: async () => {
      accounts = undefined;
    },
  };
}`;

test('another wallet app is connected through the relay, asked, and disconnected', async () => {
  // Without service workers, as their cache would bypass the replacement.
  const options = { ...portrait, before: phoneApp, serviceWorkers: 'block' } as const;
  const page = await game.visit('/vobblehall/', options);
  await page.route('**/relay.module.js', (route) =>
    route.fulfill({ contentType: 'text/javascript', body: relay }),
  );
  const account = page.getByRole('button', { name: 'Account and settings' });
  await account.tap();
  await page.getByRole('button', { name: 'Connect a wallet' }).tap();
  await page.getByRole('button', { name: 'MetaMask Installed' }).tap();
  await page.getByText('Wallet connected · 0xcdcd…cdcd').waitFor();
  expect(await appCalls(page)).toContain('link metamask://wc?uri=wc%3A1%402');
  const sign = () =>
    page.evaluate(() => ethereum?.request({ method: 'personal_sign' }).catch(({ code }) => code));
  expect(await sign()).toBe('personal_sign');
  await expect.poll(() => appCalls(page)).toEqual(['link metamask://']);
  await account.tap();
  await page.getByText('· MetaMask').waitFor();
  await page.getByRole('button', { name: 'Disconnect' }).tap();
  expect(await sign()).toBe(4100);
});

test('opened from the home screen, the game starts offline, and continues once it is online', async () => {
  const manifest = await (await fetch(`${game.address}/vobblehall/mossgate.webmanifest`)).json();
  const page = await game.visit(manifest.start_url, portrait);
  const tabs = page.getByRole('navigation', { name: 'Game' });
  await tabs.getByRole('button', { name: 'Menu' }).tap();
  // Escape closes a sheet like the phone's back button.
  await page.locator('#cpanel').waitFor();
  await page.keyboard.press('Escape');
  await page.locator('#cpanel').waitFor({ state: 'hidden' });
  const isKept = async () => {
    const cache = await caches.open('korl-zezo');
    const files = performance.getEntriesByType('resource').filter(({ name }) => /zezo\/|\.js/.test(name));
    const found = await Promise.all(files.map(({ name }) => cache.match(name, { ignoreSearch: true })));
    // The city is only cached once the page is idle.
    return 'korl-city-cache' in localStorage && found.every(Boolean);
  };
  await expect.poll(() => page.evaluate(isKept)).toBe(true);

  await game.withoutNetwork(page, async () => {
    await page.reload();
    await tabs.waitFor();
    await page.waitForFunction(() => Object.keys(window.__zezoApi?.zezo().map ?? {}).length > 100);
    await page.getByRole('alert').getByText('No internet').waitFor();
  });
  await page.waitForFunction(() => window.__zezoApi?.zezo().ready);
});

test('the website offers the app to phones once', async () => {
  const userAgent = 'Mozilla/5.0 (Linux; Android 14; Pixel 8) Chrome/126.0 Mobile Safari/537.36';
  const page = await game.visit('/vobblehall/', { ...portrait, userAgent });
  await page.getByRole('link', { name: 'Get the app', exact: true }).tap();
  await page.waitForURL('**/app/#and');
  await page.goto('/vobblehall/');
  await page.waitForFunction(() => window.__zezoApi?.zezo().ready);
  const age = await page.evaluate(() => Date.now() - Number(localStorage['korl-city-getapp']));
  expect(age).toBeLessThan(60_000);
});
