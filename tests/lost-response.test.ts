import { expect, test } from 'vitest';
import { welcomeWithShop } from '../backend/testing/land.ts';
import { openGame } from './game.ts';
import { press, waitForText, write } from './player.ts';

const game = openGame({}, async (call) => {
  await welcomeWithShop(call, 'coffee', { earned: 20_000 });
});

test('a gift is given once, and its sender told, even if the response is lost', async () => {
  const ben = await game.visit('/vobblehall/', { as: '@ben' });
  await ben.waitForFunction(() => __zezoApi?.zezo().me);
  const anna = await game.visit('/vobblehall/?u=ben', { as: '@anna' });
  const coins = () => anna.evaluate(() => __zezoApi?.zezo().me?.balance ?? 0);
  await waitForText(anna, /^Level 2 · #\d+ in Korl Zezo$/);
  const before = await coins();
  await anna.route(
    '**/rpc/empire_gift',
    async (route) => {
      await route.fetch();
      await route.abort();
    },
    { times: 1 },
  );
  await write(anna.getByLabel('Coins to gift'), '150');
  await press(anna, 'Send');
  await anna.locator('dialog').getByRole('button', { name: 'Send' }).click();
  await waitForText(anna, 'Sent! @ben gets 142 ¢');
  await expect.poll(coins).toBe(before - 150);
});
