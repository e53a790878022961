import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openFirstShop } from './first-shop.ts';
import { openGame } from './game.ts';
import { press, pressExactly, tokenOf, waitForText } from './player.ts';

const game = openGame();
type Switches = Parameters<NonNullable<typeof testWallet>['misbehave']>[0];

function misbehave(page: Page, errors: Switches = {}) {
  return page.evaluate((switches) => testWallet?.misbehave({ approve: 'yes', ...switches }), errors);
}

async function openHeadquarters(page: Page) {
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.panel('agenthq'));
}

/** A player with a shop, who opens the dialog to hire the agent that improves it. */
async function shopkeeper(as: string) {
  const page = await game.visit('/', { as });
  await openFirstShop(game, await tokenOf(page));
  await page.reload();
  await openHeadquarters(page);
  await press(page, 'Hire Aunt Upgrade');
  return page;
}

function tasks(page: Page) {
  return page.evaluate(() => JSON.parse(localStorage['korl-agents-tasks'] ?? '[]').length);
}

/** The number of finished tasks. */
async function answered() {
  const found = await fetch(`${game.address}/rest/v1/agents_public?select=done&slug=eq.aunt-upgrade`);
  const [agent] = (await found.json()) as { done: number }[];
  return agent?.done ?? 0;
}

test("a refused payment can be repeated, and the agent's suggestion carried out", async () => {
  const page = await shopkeeper('@ada');
  const close = page.getByRole('button', { name: 'Close' });
  expect(await close.evaluate((button) => button.matches(':focus')), 'one more Enter pays nothing').toBe(
    true,
  );
  await misbehave(page, { approve: 'no' });
  await press(page, 'Pay $1 and hire');
  await waitForText(page, 'You cancelled in your wallet.');
  await misbehave(page);
  await press(page, 'Try again');
  // The headquarters behind the dialog show the same answer.
  const dialog = page.getByRole('dialog', { name: 'Hire Aunt Upgrade' });
  await dialog.getByRole('button', { name: /^Upgrade Lemonade Stand for/ }).click();
  await dialog.getByText('Done').waitFor();
  expect(await tasks(page)).toBe(1);
  await dialog.getByRole('button', { name: 'Accept and pay the agent' }).click();
  await dialog.getByRole('button', { name: 'Accepted' }).waitFor();
});

test('an answer arrives even if the page was closed before the wallet responded', async () => {
  const page = await shopkeeper('@ben');
  await misbehave(page, { sending: 'unanswered' });
  const before = await answered();
  // The server's responses are lost, too.
  await page.route('**/functions/v1/agent*', (route) =>
    route.request().postData()?.includes('hire_start') ? route.continue() : route.abort(),
  );
  await pressExactly(page, 'AVAX');
  await press(page, 'Pay $1 and hire');
  await expect.poll(answered).toBe(before + 1);
  await page.unroute('**/functions/v1/agent*');
  await page.reload();
  // The notification leads to the answer.
  await page.waitForFunction(() => localStorage['korl-agents-tasks']?.includes('"paid":true'));
  await openHeadquarters(page);
  await waitForText(page, /Moves the agent set up for you/);
});

test('a suggestion is done once the player has built it', async () => {
  const page = await game.visit('/', { as: '@dora' });
  const { x, y } = await openFirstShop(game, await tokenOf(page));
  await page.evaluate(() => {
    const task = { ref: 'a', name: 'Pip Plotwell', at: 0, paid: true, pay: {} };
    localStorage['korl-agents-tasks'] = JSON.stringify([task]);
  });
  const moves = JSON.stringify([{ type: 'build', x, y, item: 'lemonade' }]);
  const answer = { status: 'delivered', result: `\`\`\`actions\n${moves}\n\`\`\`` };
  await page.route('**/functions/v1/agents', (route) => route.fulfill({ json: answer }));
  await page.reload();
  await openHeadquarters(page);
  await page.locator('.agrow', { hasText: 'Build Lemonade Stand' }).getByText('Done').waitFor();
});

test("choices for an agent don't depend on the player's language", async () => {
  const inSpanish = () => {
    if (location.host) localStorage['korl-city-set'] = '{"lang":"es"}';
  };
  const page = await game.visit('/', { as: '@cesar', before: inSpanish });
  await openHeadquarters(page);
  await press(page, 'Contratar a Zezo Trader');
  const choice = page.getByLabel('¿Cómo debe operar?');
  await choice.selectOption({ label: 'Con calma' });
  expect(await choice.inputValue()).toBe('Steady');
});
