import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';

/** The first coffee bar of players who join is on fire. */
const game = openGame({}, async (call) => {
  await call.all`delete from plots where x between 40 and 46 and y = 40`;
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      insert into plots (x, y, owner, land, paid, item, rent_from, damaged_at, damage_kind)
        select 40 + count(*), 40, new.id, 9000, 2000, 'coffee', now(), now() - interval '3 hours', 'fire'
        from plots where x between 40 and 46 and y = 40;
      return new;
    end $$`;
  await call.all`create trigger settle after insert on players for each row execute function settle()`;
});

/** Opens the card of a player's coffee bar. */
async function open(page: Page, owner: string) {
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate((handle) => {
    const bar = Object.values(__zezoApi?.zezo().map ?? {}).find((tile) => tile.handle === handle);
    if (bar) __zezoApi?.select(bar.x, bar.y);
  }, owner);
}

test('all players see a fire, and its owner pays for the repair', async () => {
  const anna = await game.visit('/', { as: '@Anna' });
  const ben = await game.visit('/', { as: '@Ben' });
  await open(anna, '@Anna');
  await open(ben, '@Anna');
  await ben.getByText('Burned down 3h ago. It earns nothing until it is repaired.').waitFor();
  expect(await ben.getByRole('button', { name: /Repair ·/ }).count()).toBe(0);
  await anna.getByRole('button', { name: 'Repair · 1,000 ¢' }).click();
  await anna.getByText('Repaired for 1,000 ¢').waitFor();
  await anna.getByText('Burned down').waitFor({ state: 'detached' });
  await ben.reload();
  await open(ben, '@Anna');
  await ben.getByText('Owner: @Anna').waitFor();
  expect(await ben.getByText('Burned down').count()).toBe(0);
});
