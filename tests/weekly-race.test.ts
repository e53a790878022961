import { expect, test } from 'vitest';
import { dateOf, startOfWeek } from '../records/week.ts';
import { openFirstShop } from './first-shop.ts';
import { openGame } from './game.ts';
import { tokenOf } from './player.ts';

const game = openGame({}, async (call) => {
  const account = await call.one<{ id: string }>`insert into accounts (kind) values ('x') returning id`;
  const ada = await call.one<{ id: string }>`insert into players (handle, account)
    values ('@ada', ${account?.id}) returning id`;
  await call.all`insert into race (week, player, worth_before, worth, growth, pct, days, hours, progress, activity)
    values (${dateOf(startOfWeek(call.now))}, ${ada?.id}, 0, 9000, 4000, 16, 3, 12, 36, 144)`;
  await call.insert('plots', [{ x: 1, y: 1, owner: ada?.id, land: 9_000, paid: 2_000, item: 'skyscraper' }]);
  await call.all`insert into worths select id, value from empires join players using (handle) where id = ${ada?.id}`;
});

test('the race shows who leads, and the biggest empires bear titles', async () => {
  const page = await game.visit('/', { as: '@racer' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.getByRole('button', { name: 'Top' }).click();
  await page.getByText('A title is still free. Grow your empire to claim it.').waitFor();
  const race = page.getByRole('listitem').filter({ hasText: '@ada' }).filter({ hasText: 'pts' });
  expect(await race.innerText()).toMatch(/\+16\.0% · 3 d\s+180 pts/);
  const medal = () =>
    race
      .locator('i')
      .first()
      .evaluate((place) => getComputedStyle(place).backgroundImage);
  await expect.poll(medal).toContain('svg');

  await openFirstShop(game, await tokenOf(page));
  // Without the list of players, the page can't know the titles.
  await page.route('**/empire_board?*', () => {});
  await page.reload();
  await page.getByRole('button', { name: 'Top' }).click();
  await page.locator('#cpanel .cwait').first().waitFor();
  expect(await page.getByText(/Still free|No players yet/).count()).toBe(0);
  await page.unroute('**/empire_board?*');
  await page.reload();
  await page.getByRole('button', { name: 'Top' }).click();
  await page.getByText(/You hold the title .*Hedge Fund King/).waitFor();
  await page.getByRole('button', { name: 'Wolf of Korl Street' }).filter({ hasText: '@ada' }).waitFor();
});
