import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { write } from './player.ts';

const game = openGame();

/** Opens the herd chat as a player with an X account. */
async function enter(name: string) {
  const page = await game.visit('/vobblehall/#boards');
  await page.evaluate(() => window.korlSignIn?.());
  await page.getByLabel('Your X name').fill(name);
  await page.getByRole('button', { name: 'Sign in', exact: true }).click();
  await page.getByText(`Welcome, @${name}!`).waitFor();
  await open(page);
  return page;
}

async function open(page: Page) {
  await page.evaluate(() => window.korlGo('boards'));
  // The chat's script runs after the game's, which may already show the welcome message.
  await page.waitForLoadState();
  await page.getByRole('button', { name: 'Open the herd chat' }).click();
  await page.getByRole('log').getByRole('listitem').first().waitFor();
}

async function say(page: Page, text: string) {
  await write(page.getByLabel('Message', { exact: true }), text);
  await page.keyboard.press('Enter');
}

function line(page: Page, text: string) {
  return page.getByRole('listitem').filter({ hasText: text });
}

test('two players chat, and markup in their messages is harmless', async () => {
  const [mira, joren] = await Promise.all([enter('mira'), enter('joren')]);
  const markup = `gm 🔥 <img src=x onerror="document.title='broken'">`;
  await say(mira, markup);
  // The second message comes too soon after the first.
  await say(mira, 'and once more');
  await mira.getByText('Easy, bull. Wait a few seconds.').waitFor();
  await line(joren, markup).getByRole('link', { name: '@mira' }).waitFor();
  expect(await joren.title()).toContain('Korl Zezo');

  await say(mira, 'free coins at city.xyz');
  await mira.getByText('No links, contract addresses or "support" talk in the chat.').waitFor();
  expect(await mira.getByLabel('Message', { exact: true }).inputValue()).toBe('free coins at city.xyz');

  const long = 'bull'.repeat(80);
  await say(joren, long);
  await line(mira, long.slice(0, 280)).waitFor();
  expect(await mira.getByRole('log').evaluate((list) => list.scrollWidth - list.clientWidth)).toBe(0);
});

test('a player reports a message once, but never their own', async () => {
  const page = await enter('anna');
  await say(page, 'a word of my own');
  await line(page, 'a word of my own').waitFor();
  expect(await line(page, 'a word of my own').getByRole('button').count()).toBe(0);
  const theirMessage = page.getByRole('log').getByRole('listitem').first();
  const report = async () => {
    await theirMessage.getByRole('button', { name: 'report' }).click();
    await page.getByRole('button', { name: 'Report', exact: true }).click();
  };
  await page.context().setOffline(true);
  await report();
  await page.getByText('Something went wrong. Try again.').waitFor();
  await page.context().setOffline(false);
  await report();
  await theirMessage.getByText('reported').waitFor();
  await page.reload();
  await open(page);
  expect(await theirMessage.getByRole('button', { name: 'reported' }).isDisabled()).toBe(true);
});

test('players without an X account can read, and learn how to join', async () => {
  const page = await game.visit('/vobblehall/#boards', { as: '@by_mail' });
  const button = page.getByRole('button', { name: 'Open the herd chat' });
  await page.locator('#hcbtn.new').waitFor();
  await button.click();
  await page.getByText('The herd chat is for X accounts only').waitFor();
  // AI players have no X account, so their names aren't buttons.
  await page.getByRole('log').getByRole('listitem').first().locator('canvas').waitFor();
  expect(await page.getByRole('log').getByRole('button').count()).toBe(0);
  await page.keyboard.press('Escape');
  await button.waitFor();
  expect(await page.locator('#hcbtn.new').count()).toBe(0);

  await page.evaluate(() => window.korlGo('clans'));
  await button.click();
  const clan = page.getByRole('log').getByTitle('Clan').first();
  const tag = await clan.innerText();
  await clan.click();
  await page.locator('#clview').getByText(tag).first().waitFor();
});
