import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { openWithInternals } from './open-internals.ts';
import { approveAll } from './player.ts';

declare const internals: typeof import('./internals.ts');

const game = openGame();
const phone = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true };

function press(page: Page, name: string | RegExp) {
  return page.locator('#cpanel').getByRole('button', { name }).first().click();
}

function answer(page: Page, question: string, name: string) {
  const dialog = page.getByRole('dialog', { name: question });
  return dialog.getByRole('button', { name, exact: true }).click();
}

/** Checks that nothing covers the element. */
async function isFree(part: Locator) {
  const isHit = (element: Element) => {
    const { left, top, width, height } = element.getBoundingClientRect();
    return element.contains(document.elementFromPoint(left + width / 2, top + height / 2));
  };
  await expect.poll(() => part.evaluate(isHit)).toBe(true);
}

function rent(page: Page) {
  return page.evaluate(() => __zezoApi?.zezo().me?.rent ?? 0);
}

async function link(page: Page) {
  await press(page, 'Menu');
  await press(page, /\$KORL & crypto/);
  await press(page, /Holder perks/);
  await page.getByText('You sign a free message').waitFor();
  await press(page, 'Link my wallet');
}

test('a newcomer links a wallet, and the shop earns more from then on', async () => {
  const page = await game.visit('/', { as: '@holder' });
  await press(page, 'Show me');
  await press(page, 'Buy this plot');
  await press(page, /^Lemonade Stand/);
  await page.getByRole('dialog').getByRole('button', { name: 'Build', exact: true }).click();
  await expect.poll(() => rent(page)).toBeGreaterThan(0);
  const before = await rent(page);
  await press(page, 'Home');

  await page.evaluate(() => globalThis.testWallet?.misbehave({ approve: 'no' }));
  await link(page);
  await page.getByText('You cancelled.').waitFor();
  await page.evaluate(() => globalThis.testWallet?.misbehave());
  await press(page, 'Link my wallet');
  await page.getByText('Wallet linked. Your perks are active.').waitFor();
  await expect.poll(() => rent(page)).toBeGreaterThan(before);
  await press(page, 'Refresh now');
  await page.getByText('Updated.').waitFor();

  await press(page, 'Home');
  await page.getByText('Holder · +5% rent').waitFor();
  await press(page, '250,000 $KORL');
  await page.getByText('Limited buildings, traded between players for $KORL').waitFor();
  await press(page, 'Home');
  await press(page, 'Holder perks');
  await page.getByText('Checked just now.').waitFor();
  expect(await page.getByText('Updated.').count()).toBe(0);
});

test('linking a wallet lowers prices at once, with an explanation', async () => {
  const page = await game.visit('/', { as: '@bargain' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  const chooseLot = async () => {
    await page.evaluate(() => __zezoApi?.panel('lakehouse'));
    await press(page, 'Choose a lot');
  };
  const passPrice = async () => {
    await page.evaluate(() => __zezoApi?.panel('vip'));
    const text = await page.getByText(/^With \$KORL it is/).innerText();
    return Number(text.replace(/^\D+|\$KORL \(.*|,/gs, ''));
  };
  const passBefore = await passPrice();
  await chooseLot();
  const buy = page.locator('#ctile').getByRole('button', { name: /^Buy for \d/ });
  const priceIn = async (text: Locator) => Number((await text.innerText()).replace(/ \$.*|\D/gs, ''));
  const before = await priceIn(buy);
  await page.evaluate(() => __zezoApi?.panel('holder'));
  await press(page, 'Link my wallet');
  await page.getByText('Wallet linked.').waitFor();
  await chooseLot();
  await expect.poll(() => priceIn(buy)).toBeLessThan(0.7 * before);
  const shownPrice = await priceIn(buy);
  await buy.click();
  const payment = page.getByRole('dialog', { name: /^Buy lot/ });
  await payment.getByText('KORL Wallet: 40% off everything').waitFor();
  const paid = await priceIn(payment.getByRole('button', { name: /^Pay with \$KORL/ }).locator('small'));
  expect(paid / shownPrice).toBeCloseTo(1, 1);
  await payment.getByRole('button', { name: 'Close' }).click();
  // Earlier than the regular update, which happens after a minute.
  await expect.poll(passPrice, { timeout: 30_000 }).toBeLessThan(0.7 * passBefore);
  for (const screen of ['vip', 'coinshop']) {
    await page.evaluate((key) => __zezoApi?.panel(key), screen);
    await page.locator(`[data-v="${screen}"] .cbody`).getByText('KORL Wallet: 40% off everything').waitFor();
  }
});

test('a wallet belongs to one player, who can change to another account', async () => {
  const first = await game.visit('/', { as: '@first' });
  await approveAll(first);
  await link(first);
  await first.getByText('Wallet linked.').waitFor();
  await press(first, 'Link another wallet');
  await first.getByText('That is the wallet that is linked now.').waitFor();
  const wallet = await first.evaluate(() => localStorage['test-wallet']);

  const second = await game.visit('/', { as: '@second', ...phone });
  await second.evaluate((playMoney) => {
    localStorage['test-wallet'] = playMoney;
  }, wallet);
  await link(second);
  await second.getByText('The play money in this wallet is another player’s.').waitFor();

  await first.evaluate(() => globalThis.testWallet?.misbehave());
  await press(first, 'Link another wallet');
  await first.getByRole('dialog').getByLabel('Account').selectOption({ index: 1 });
  await answer(first, 'Which account?', 'Connect');
  await answer(first, 'in place of', 'Link it');
  await first.getByText('Wallet linked.').waitFor();
  await press(second, 'Link my wallet');
  await second.getByRole('dialog', { name: 'Which account?' }).waitFor();
});

test('confirmed transactions are shown and remembered', async () => {
  const page = await game.visit('/app/', { as: '@payer', ...phone });
  await openWithInternals(page);
  await page.getByText('Best move now').waitFor();
  await page.evaluate(() => {
    localStorage['korl-city-txs'] = JSON.stringify(Array(20).fill({ h: '0x1', t: 1, l: 'Old' }));
    internals.txNotice(null, 'Nothing was sent');
    internals.txNotice('0x2', 'Tournament entry');
    internals.txNotice('0x3', '💎 Bought! The deed is in your wallet.');
    // Transactions stay while one of them has the focus.
    document.querySelector<HTMLElement>('.txs a')?.focus();
  });
  const stored = await page.evaluate(() => JSON.parse(localStorage['korl-city-txs']));
  expect(stored).toHaveLength(20);
  expect(stored[0]).toMatchObject({ h: '0x3', l: 'Bought! The deed is in your wallet.' });
  const link = page.getByRole('link', { name: 'View transaction' });
  expect(await link.getAttribute('href')).toBe(`${game.address}/outside/explorer/tx/0x3`);
  await page.getByRole('button', { name: 'Close' }).click();
  await page.getByText('Tournament entry').waitFor();
  await page.getByRole('button', { name: 'Close' }).click();
  expect(await link.count()).toBe(0);
});

test("on a small phone, a confirmed transaction doesn't cover the menu", async () => {
  const smallPhone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };
  const page = await game.visit('/vobblehall/', { as: '@one_thumb', ...smallPhone });
  await openWithInternals(page);
  await press(page, 'Menu');
  const search = page.locator('#cpanel').getByRole('searchbox');
  // Waits until the panel has opened.
  await isFree(search);
  await page.evaluate(() => internals.txNotice('0x4', 'City coins'));
  const link = page.getByRole('link', { name: 'View transaction' });
  await link.waitFor();
  await isFree(search);
  expect(await link.isVisible()).toBe(true);
});

test("in the phone game on a wide screen, a confirmed transaction doesn't cover the tabs", async () => {
  const page = await game.visit('/', { as: '@wide_thumb', viewport: { width: 1280, height: 760 } });
  await openWithInternals(page);
  await page.goto('/vobblehall/?app=city');
  const tabs = page.locator('.catabs').getByRole('button');
  await tabs.filter({ hasText: 'Menu' }).click();
  await page.evaluate(() => internals.txNotice('0x5', 'City coins'));
  for (const tab of await tabs.all()) await isFree(tab);
  await page.getByRole('button', { name: 'Close' }).click();
  for (const tab of await tabs.all()) await isFree(tab);
});
