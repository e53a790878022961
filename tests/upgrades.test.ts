import { expect, test } from 'vitest';
import { openGame } from './game.ts';

/** Players who join own a shop, a driveway, a holders' tower beside it, a car, and coins. */
const game = openGame({}, async (call) => {
  await call.all`delete from plots where x between 40 and 42 and y = 40`;
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      insert into plots (x, y, owner, land, paid, item, rent_from)
        select column1, 40, new.id, 9000, 2000, column2, case when column2 = 'lemonade' then now() end
        from (values (40, 'lemonade'), (41, 'driveway'), (42, 'korltower')) settled
        where not exists (select from plots where x = 40 and y = 40);
      insert into vehicles (owner, model, paid) values (new.id, 'taxi', 0);
      update players set balance = balance + 10000 where id = new.id;
      return new;
    end $$`;
  await call.all`create trigger settle after insert on players for each row execute function settle()`;
});

test('all players see an upgraded shop, and a car that is parked at home', async () => {
  const anna = await game.visit('/', { as: '@Anna' });
  const press = (name: string | RegExp) => anna.getByRole('button', { name }).first().click();
  await anna.waitForFunction(() => __zezoApi?.zezo().me);
  await anna.evaluate(() => __zezoApi?.select(40, 40));
  await press('Upgrade to level 2');
  await anna.getByRole('dialog', { name: 'Upgrade for' }).getByRole('button', { name: 'OK' }).click();
  await anna.getByText('Level 2! Rent +25%').waitFor();
  await press('Upgrade to level 3');
  await anna.getByRole('dialog').getByRole('button', { name: 'Level 4' }).click();
  await anna.getByText('Level 4! Rent +75%').waitFor();
  await anna.evaluate(() => __zezoApi?.select(41, 40));
  await press('Park Taxi');
  await anna.getByRole('button', { name: 'Drive away' }).waitFor();
  await anna.evaluate(() => __zezoApi?.select(42, 40));
  await anna.getByText('Pays no rent until you hold 500,000 more $KORL.').waitFor();
  expect(await anna.getByRole('button', { name: /^Upgrade to/ }).count()).toBe(0);

  const ben = await game.visit('/', { as: '@Ben' });
  await ben.waitForFunction(() => __zezoApi?.zezo().me);
  const plots = await ben.evaluate(() => ['40,40', '41,40'].map((key) => __zezoApi?.zezo().map[key]));
  expect(plots).toMatchObject([
    { handle: '@Anna', upg: 3 },
    { handle: '@Anna', car: 'taxi' },
  ]);
});
