import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { answer, playAsVisitor, waitForMessage } from './player.ts';

const game = openGame({ VOBBLE_OFF: 'false' });

test('a meme is listed on the market, and another player buys and sells its shares', async () => {
  const page = await game.visit('/vobblehall/#memes', { as: '@Anna' });
  await page.getByRole('button', { name: 'Make a meme' }).click();
  const maker = page.locator('dialog.maker');
  await maker.getByLabel('Top text').fill('Rent day');
  await maker.getByRole('button', { name: 'Save in My creations' }).click();
  // The suggested name is the meme's text.
  const naming = page.getByRole('dialog', { name: 'Name of your NFT:' });
  await naming.getByRole('button', { name: 'Save' }).click();
  await waitForMessage(page, 'Saved in My creations');
  await maker.getByRole('button', { name: 'Close' }).click();
  await page.getByRole('button', { name: 'List it on the Dovi Vezuzuzi' }).click();
  await answer(page, 'HODL', 'List it');
  await page.getByRole('button', { name: 'Ask friends for votes' }).waitFor();

  const other = await game.visit('/vobblehall/#terminal', {
    viewport: { width: 360, height: 640 },
    before: playAsVisitor,
  });
  const console = other.locator('#tout');
  await other.getByRole('button', { name: 'memes', exact: true }).click();
  await console.getByText('DOVI VEZUZUZI · TOP 8').waitFor();
  await game.withoutNetwork(other, async () => {
    await other.getByLabel('Command').fill('top');
    await other.keyboard.press('Enter');
    await console.getByText("The server can't be reached right now.").waitFor();
  });
  await other.getByLabel('Command').fill(' OPEN meme');
  await other.keyboard.press('Enter');
  await other.getByRole('button', { name: 'HODL 10.00 pts' }).click();
  const ticket = other.locator('#mxticket');
  await ticket.getByRole('button', { name: '1k' }).click();
  const buy = ticket.getByRole('button', { name: 'Buy HODL' });
  const canBuyTwice = new Promise<boolean>((resolve) => {
    const check = async (route: Route) => {
      resolve(await buy.isEnabled());
      await route.fallback();
    };
    other.route('**/rpc/mx_trade', check, { times: 1 });
  });
  await buy.click();
  expect(await canBuyTwice).toBe(false);
  await ticket.getByText('Bought 100.0 HODL at 10.00 points per share.').waitFor();
  await ticket.getByRole('button', { name: 'Sell', exact: true }).click();
  await ticket.getByRole('button', { name: '50%' }).click();
  await ticket.getByRole('button', { name: 'Sell HODL' }).click();
  await ticket.getByText('Sold HODL: -3.0% (-15 points).').waitFor();
  expect(await ticket.getByText('50.0 · 485 pts').count()).toBe(1);
});
