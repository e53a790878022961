import { expect, test } from 'vitest';
import { dateOf, weekBegan } from '../records/week.ts';
import { openGame } from './game.ts';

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

  await page.evaluate(async () => {
    const { at } = JSON.parse(localStorage['korl-auth']);
    const headers = { authorization: `Bearer ${at}`, 'content-type': 'application/json' };
    const act = async (name: string, args: object) => {
      const body = JSON.stringify(args);
      const { ok } = await fetch(`/rest/v1/rpc/${name}`, { method: 'POST', headers, body });
      return ok;
    };
    for (let place = 0; place < 6400; place++) {
      const plot = { p_x: place % 80, p_y: Math.floor(place / 80) };
      if (!(await act('empire_buy_land', plot))) continue;
      if (await act('empire_build', { ...plot, p_item: 'lemonade' })) return act('empire_collect', {});
      await act('empire_sell_land', plot);
    }
  });
  await page.reload();
  await page.getByText('You are now the Wolf of Korl Street!').waitFor();
  await page.getByRole('button', { name: 'Top' }).click();
  await page.getByText(/You hold the title .* Wolf of Korl Street/).waitFor();
});
