import { build } from 'esbuild';
import type { Frame, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { GE } from '../vobblehall/core/wallet/provider.ts';
import { openGame } from './game.ts';

const game = openGame();

declare const wallet: { GE: typeof GE };

/** A page with only the game's wallet code, which loads faster. */
async function gameScript() {
  const entryPoints = ['vobblehall/core/wallet/provider.ts'];
  const options = { bundle: true, format: 'iife', globalName: 'wallet', write: false } as const;
  const { outputFiles } = await build({ ...options, entryPoints });
  return `${outputFiles[0]?.text} globalThis.wallet = wallet; wallet.install();`;
}

const script = gameScript();
const tessel = `KorlTLW = { provider: () => ({ request: async () => ['tessel'], on() {}, removeListener() {} }) }`;

/** Opens the game in a browser without the test wallet. */
async function start(page: Page, path: string) {
  const give = async (file: string, body: string) =>
    page.route(file, (route) => route.fulfill({ contentType: 'text/javascript', body }));
  await give('**/test-wallet/provider.js*', '');
  await give('**/vobblehall/game.js*', await script);
  await give('**/privacy/tlwallet.js*', tessel);
  await page.goto(path);
}

/** Simulated environments of the page. */
const around = {
  nothing: () => {},
  browserWallet: () => {
    window.ethereum = { request: async () => ['browser'], on() {}, removeListener() {} } as never;
  },
  phoneApp: () => {
    if (location.host) localStorage['korl-city-acct'] = '"phone"';
    window.DeduVevu = { version: () => '3.1' } as never;
  },
  frame: () => {
    const provider = { request: async () => ['host'], on() {}, removeListener() {} };
    if (window.parent === window) Object.assign(window, { __korlIOSHost: { provider: () => provider } });
  },
};

/** Opens the game in a frame, as the home-screen app does. */
async function openFrame(page: Page, path: string) {
  await start(page, '/app/');
  await page.evaluate(async (address) => {
    const frame = document.createElement('iframe');
    frame.src = address;
    document.body.append(frame);
    await new Promise((loaded) => frame.addEventListener('load', loaded));
  }, path);
  return page.frames().at(-1) as Frame;
}

/** Returns which wallet the game uses. */
async function answering(page: Page | Frame) {
  const accounts = await page.evaluate(() => wallet.GE()?.request({ method: 'eth_accounts' }));
  return (accounts as string[] | undefined)?.[0];
}

test.each([
  ['a plain browser', 'nothing', '/vobblehall/', undefined, 'tessel'],
  ['the phone app', 'phoneApp', '/vobblehall/', 'phone', 'phone'],
  ['the home screen', 'nothing', '/vobblehall/?app=zezo', undefined, 'tessel'],
  ["a wallet's own browser", 'browserWallet', '/vobblehall/', 'browser', 'tessel'],
  ["a wallet's own browser, as an app", 'browserWallet', '/vobblehall/?app=zezo', 'browser', 'tessel'],
  ["the app's frame", 'frame', '/vobblehall/', 'host', 'host'],
  ["the app's frame, as an app", 'frame', '/vobblehall/?app=zezo', 'host', 'host'],
] as const)('started in %s, the game pays with the wallet there', async (_, place, path, alone, others) => {
  const page = await game.visit('/app/', { before: around[place] });
  const answers: unknown[] = [];
  for (const hasTessel of [false, true]) {
    if (hasTessel) await page.evaluate(() => localStorage.setItem('korl-tlw', '1'));
    if (place === 'frame') answers.push(await answering(await openFrame(page, path)));
    else answers.push(await start(page, path).then(() => answering(page)));
  }
  expect(answers).toEqual([alone, others]);
});

test("in the app's frame, scripts can't replace the host's wallet", async () => {
  const page = await game.visit('/app/', { before: around.frame });
  const frame = await openFrame(page, '/vobblehall/');
  await frame.evaluate(() => {
    for (const name of ['ethereum', 'korlTessel']) {
      Reflect.set(window, name, undefined);
      Reflect.defineProperty(window, name, { value: undefined });
    }
  });
  expect(await answering(frame)).toBe('host');
});

test('a browser with two wallets asks once which to use, but never in the game', async () => {
  const page = await game.visit('/app/', { before: around.browserWallet });
  await page.evaluate(() => Object.assign(localStorage, { 'korl-tlw': '1', 'korl-tlw-on': '0' }));
  await start(page, '/vobblehall/');
  const connect = () =>
    page.evaluate(() => ethereum?.request({ method: 'eth_requestAccounts' }).catch(({ code }) => code));
  expect(await connect()).toEqual(['browser']);
  await page.goto('/app/');
  const left = connect();
  await page.getByRole('dialog', { name: 'Connect a wallet' }).waitFor();
  await page.mouse.click(5, 5);
  expect(await left).toBe(4001);
  const chosen = connect();
  await page.getByRole('button', { name: 'KORLAN Tessel Wallet' }).click();
  expect([await chosen, await connect()]).toEqual([['tessel'], ['tessel']]);
});

test('the home-screen game leads browsers without a wallet to one', async () => {
  const page = await game.visit('/app/');
  await start(page, '/vobblehall/?app=zezo');
  const connect = () =>
    page.evaluate(() =>
      wallet
        .GE()
        ?.request({ method: 'eth_requestAccounts' })
        .catch(({ code }) => code),
    );
  const left = connect();
  await page.getByRole('button', { name: 'Close' }).click();
  expect(await left).toBe(4001);
  connect().catch(() => {});
  await page.getByRole('button', { name: 'KORL Tessel Wallet' }).click();
  await page.waitForURL('**/privacy/wallet/?from=zezo');
});
