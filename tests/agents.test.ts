import { test } from 'vitest';
import { openFirstShop } from './first-shop.ts';
import { openGame } from './game.ts';
import { pressExactly, tokenOf, waitForMessage, waitForText } from './player.ts';

const game = openGame();
const HOUR = 3600;

test('three presses have an agent collect the rent while its player is away', async () => {
  const page = await game.visit('/', { as: '@ada' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  const agents = page.locator('#cpanel .ctabs').getByRole('button', { name: 'Agents' });
  await openFirstShop(game, await tokenOf(page));
  await page.reload();

  const phone = await game.visit('/', { as: '@ada' });
  await phone.locator('#cpanel .ctabs').getByRole('button', { name: 'Agents' }).click();
  await pressExactly(phone, 'Get a rent collector');
  await waitForText(phone, 'Start work');

  await agents.click();
  await pressExactly(page, 'Get a rent collector');
  await page.getByLabel('Name of your agent').fill('Penny');
  await pressExactly(page, 'Start work');
  await waitForMessage(page, 'Penny is now a rent collector');
  await waitForText(page, 'Working');

  // Further collectors would have nothing to do.
  await pressExactly(phone, 'Create another agent (1/3)');
  await phone.locator('.canew').getByRole('button', { name: 'Rent' }).click();
  await waitForMessage(phone, 'One rent collector per player is enough');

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
