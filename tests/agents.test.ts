import type { Page } from 'playwright-core';
import { test } from 'vitest';
import { openFirstShop } from './first-shop.ts';
import { openGame } from './game.ts';
import { press, pressExactly, tokenOf, waitForMessage, waitForText } from './player.ts';

const game = openGame();
const HOUR = 3600;

function jobsOf(page: Page, agent: string) {
  return page.locator('.cacard', { hasText: agent }).getByRole('group');
}

test('a player creates an agent and has it collect the rent while its player is away', async () => {
  const page = await game.visit('/', { as: '@ada' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  const agents = page.locator('#cpanel .ctabs').getByRole('button', { name: 'Agents' });
  await openFirstShop(game, await tokenOf(page));
  await page.reload();

  await agents.click();
  await press(page, /^Agents at work/);
  await pressExactly(page, 'Create an agent');
  for (const [name, count] of [
    ['Penny', 1],
    ['Rusty', 2],
  ]) {
    await page.getByPlaceholder('e.g. Nova').fill(`${name}`);
    await pressExactly(page, 'Create agent');
    await waitForText(page, `Create an agent (${count}/3)`);
  }
  const other = await game.visit('/', { as: '@ada' });
  for (const device of [page, other]) {
    await device.locator('#cpanel .ctabs').getByRole('button', { name: 'Agents' }).click();
    await press(device, /^Agents at work/);
    await jobsOf(device, 'Rusty').waitFor();
  }
  await jobsOf(page, 'Penny').getByRole('button', { name: 'Rent' }).click();
  await waitForMessage(page, 'Penny is now a rent collector');
  await waitForText(page, 'Working');

  // Further collectors would have nothing to do. The other device may not know the first one yet.
  for (const device of [page, other]) {
    await jobsOf(device, 'Rusty').getByRole('button', { name: 'Rent' }).click();
    await waitForMessage(device, 'One rent collector per player is enough');
  }

  await page.goto('about:blank');
  await game.pass(9 * HOUR, page);
  await page.goto('/');
  // New rent may be waiting, but the agent has collected far more.
  const greeting = page.getByRole('dialog', { name: 'Welcome back!' });
  await greeting.getByText('more than when you left').waitFor();
  await greeting.getByRole('button', { name: 'Play' }).click();
  await waitForText(page, 'While you were away');
  await pressExactly(page, 'See your agents');
  await waitForText(page, 'Collected rent');
});
