import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { city } from './on-the-map.ts';
import { approveAll, press, pressExactly, waitForText, write } from './player.ts';

/** Players who join own a shop and have earned coins. The first one also owns two jet skis. */
const game = openGame({}, async (call) => {
  await call.all`delete from plots where x between 40 and 43 and y = 40`;
  await call.all`alter table players alter earned set default 100000`;
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      insert into vehicles (owner, model, paid)
        select new.id, 'jetski', 0 from generate_series(1, 2) where not exists (select from plots where x = 40 and y = 40);
      insert into plots (x, y, owner, land, paid, item, rent_from)
        select min(free), 40, new.id, 9000, 2000, 'lemonade', now()
        from generate_series(40, 43) free where not exists (select from plots where x = free and y = 40);
      return new;
    end $$`;
  await call.all`create trigger settle after insert on players for each row execute function settle()`;
});

const HUT = { x: 64, y: 28 };

test('two players rent jet skis at the same moment, for coins and for $KORL, and find themselves on the water', async () => {
  const anna = await player('@anna');
  await pressExactly(anna, 'Menu');
  await press(anna, /\$KORL & crypto/);
  await press(anna, /Holder perks/);
  await press(anna, /Link my wallet/);
  await waitForText(anna, 'Wallet linked');
  await openHut(anna);
  for (const offers of [1, 2]) {
    await write(anna.getByLabel('Coins a day').first(), '2,900');
    await write(anna.getByLabel('$KORL a day').first(), '800');
    await anna.getByRole('button', { name: 'Rent out', exact: true }).first().click();
    await expect.poll(() => anna.getByRole('button', { name: 'Stop renting out' }).count()).toBe(offers);
  }
  await anna.close();

  const [ben, cem] = await Promise.all([player('@benny'), player('@cemal')]);
  await Promise.all([openHut(ben), openHut(cem)]);
  await offerOf(cem, 1).getByLabel('Days').selectOption('2');
  await Promise.all([
    offerOf(ben, 0).getByRole('button', { name: 'Rent', exact: true }).click(),
    offerOf(cem, 1).getByRole('button', { name: '$KORL' }).click(),
  ]);
  await Promise.all([press(ben, 'Rent it'), pressExactly(cem, 'Continue')]);
  for (const rider of [ben, cem]) {
    await waitForText(rider, 'Have fun on the water!');
    await waitForText(rider, 'You are renting');
    await expect.poll(async () => (await city(rider)).zoom).toBe(2);
  }
  const traffic = await fetch(`${game.address}/rest/v1/empire_traffic?model=eq.jetski`);
  const riders = (await traffic.json()) as { handle: string }[];
  expect(riders.map(({ handle }) => handle).sort()).toEqual(['@benny', '@cemal']);
});

test("a slow payment for a ride doesn't move players who have left the screen", async () => {
  const page = await player('@dilek');
  await openHut(page);
  const { cam } = await city(page);
  let send = () => {};
  await page.route('**/rpc/empire_water_rent', async (route) => {
    await new Promise<void>((done) => {
      send = done;
    });
    await route.continue();
  });
  const request = page.waitForRequest('**/rpc/empire_water_rent');
  await page.getByRole('button', { name: 'Rent', exact: true }).first().click();
  await press(page, 'Rent it');
  await request;
  await page.evaluate(() => __zezoApi?.panel('bank'));
  // The page reads the hut's list again just before it shows the ride.
  const isOver = page.waitForRequest('**/rpc/empire_water_info');
  send();
  await isOver;
  expect((await city(page)).cam).toEqual(cam);
});

async function player(name: string) {
  const page = await game.visit('/', { as: name });
  await approveAll(page);
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  return page;
}

async function openHut(page: Page) {
  await page.evaluate(({ x, y }) => __zezoApi?.select(x, y), HUT);
  await press(page, /Rent a jet ski or kayak/);
  await waitForText(page, 'The beach hut');
}

function offerOf(page: Page, index: number) {
  return page.locator('.cdeal', { hasText: '@anna' }).nth(index);
}
