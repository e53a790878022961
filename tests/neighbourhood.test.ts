import { expect, test } from 'vitest';
import { buildAtOnce } from '../backend/testing/land.ts';
import { openGame } from './game.ts';
import { tokenOf } from './player.ts';

/** Players who join own five buildings without roads. Three of them can be connected over empty plots. */
const game = openGame({}, async (call) => {
  await call.all`delete from plots where x between 40 and 46 and y between 40 and 46`;
  await call.all`alter table players alter earned set default 5000`;
  await buildAtOnce(call);
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      insert into plots (x, y, owner, land, paid, item, rent_from)
        select x, y, new.id, 9000, 2000, item, case item when 'coffee' then now() end from (values
          (42, 41, 'house'), (42, 40, null), (42, 43, 'coffee'), (41, 43, null), (40, 43, null),
          (44, 42, 'house'), (45, 42, 'coffee'), (44, 44, 'house'), (45, 44, null), (46, 44, null)
        ) own (x, y, item);
      return new;
    end $$`;
  await call.all`create trigger settle after insert on players for each row
    when (new.handle = '@owner') execute function settle()`;
});

test('the Zezo Manager lays all possible roads, until one is refused', async () => {
  const page = await game.visit('/', { as: '@owner' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  const press = (name: string | RegExp) => page.getByRole('button', { name }).first().click();
  const ownRoads = () =>
    page.evaluate(() =>
      Object.entries(__zezoApi?.zezo().map ?? {}).flatMap(([key, { handle, item }]) =>
        handle === '@owner' && item === 'road' ? key : [],
      ),
    );
  await page.getByText('1 of 8 goals done').waitFor();
  await page.getByText('Zezo Manager says').click();
  await page.getByText("5 buildings don't touch a road").waitFor();
  await press(/Fix it/);
  await page.getByText('Lay 5 free roads on your empty plots, so 3 buildings touch a road?').waitFor();
  await page.getByText("2 buildings can't reach a street").waitFor();
  // In another window, the player plants a tree in the way of the third road.
  const token = await tokenOf(page);
  await game.ask('/rest/v1/rpc/empire_build', { p_x: 41, p_y: 43, p_item: 'tree' }, token);
  await press('Lay roads');
  await page.getByText('There is already a building here.').waitFor();
  expect((await ownRoads()).sort()).toEqual(['40,43', '42,40']);
  await press(/Fix it/);
  await press('Lay roads');
  await page.getByText('2 roads laid').waitFor();
  expect((await ownRoads()).sort()).toEqual(['40,43', '42,40', '45,44', '46,44']);
});
