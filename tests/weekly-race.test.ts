import { expect, test } from 'vitest';
import { dateOf, weekBegan } from '../records/week.ts';
import { openFirstShop } from './first-shop.ts';
import { openGame } from './game.ts';
import { tokenOf } from './player.ts';

const game = openGame({}, async (call) => {
  const account = await call.one<{ id: string }>`insert into accounts (kind) values ('x') returning id`;
  const ada = await call.one<{ id: string }>`insert into players (handle, account)
    values ('@ada', ${account?.id}) returning id`;
  await call.all`insert into race (week, player, worth_before, worth, growth, pct, days, hours, progress, activity)
    values (${dateOf(weekBegan(call.now))}, ${ada?.id}, 0, 9000, 4000, 16, 3, 12, 36, 144)`;
});

test('the race shows who leads, and the biggest empire bears a title', async () => {
  const page = await game.visit('/', { as: '@racer' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.getByRole('button', { name: 'Top' }).click();
  await page.getByText('A title is still free. Grow your empire to claim it.').waitFor();
  await page.getByText('No players yet. Be the first to buy land!').waitFor();
  expect(await page.getByRole('listitem').filter({ hasText: '@ada' }).innerText()).toMatch(
    /\+16\.0% · 3 d\s+180 pts/,
  );

  const token = await tokenOf(page);
  // A new title is told of once, as soon as the city is read again.
  await page.goto('about:blank');
  await openFirstShop(game, token);
  await page.goto('/');
  await page.getByText('You are now the Wolf of Korl Street!').waitFor();
  await page.getByRole('button', { name: 'Top' }).click();
  await page.getByText(/You hold the title .* Wolf of Korl Street/).waitFor();
});
