import { expect, test } from 'vitest';
import type { MyZezoCell, MyZezoCity } from '../records/worlds/my-zezo/city.ts';
import { openGame } from './game.ts';
import { positionOf } from './on-the-map.ts';
import { press, pressExactly, tokenOf, waitForMessage, waitForText } from './player.ts';

/** Players who join have already played for a week, as likes only count from then on. */
const game = openGame({}, async (call) => {
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      insert into doings select new.id, 'playDay', current_date - day, 1 from generate_series(1, 8) as day;
      return new;
    end $$`;
  await call.all`create trigger settled after insert on players for each row execute function settle()`;
});
/** Position of the first small city on the map. */
const MY_ZEZO_START = 600;
const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

/** A street with homes on one side and trees on the other. */
const street = Array.from({ length: 24 }, (_, y): MyZezoCell[] => [
  [5, y, 'road', 0],
  [4, y, 'ck_cottage', 2],
  [3, y, 'tree', 0],
]).flat();

test('a newcomer collects the tax of their small city, and a friend finds it, likes it and comes back home', async () => {
  const page = await game.visit('/', { ...phone, as: '@planner' });
  const token = await tokenOf(page);
  const args = { p_data: { c: street }, p_version: 0, p_save: 'first' };
  await game.ask('/rest/v1/rpc/empire_mycity_save', args, token);
  const panel = page.locator('#cpanel');
  await panel.getByRole('button', { name: 'Menu', exact: true }).click();
  await panel.getByRole('button', { name: 'Maps & travel' }).click();
  await panel.getByRole('button', { name: /^My Zezo/ }).click();
  await press(page, 'People need work, and bread');
  const { x, y } = await positionOf(page, { x: MY_ZEZO_START + 8, y: MY_ZEZO_START + 11 });
  await page.touchscreen.tap(x, y);
  await waitForText(page, 'Nobody gets there without a street');
  await page.getByTitle('Score, tax and land').click();
  await panel.getByRole('button', { name: /^Collect tax/ }).click();
  await waitForMessage(page, 'tax from your city');
  await panel.getByText('Next tax').waitFor();

  const friend = await game.visit('/', { as: '@friend' });
  await friend.waitForFunction(() => __zezoApi?.zezo().me);
  await friend.evaluate(() => __zezoApi?.panel('cities'));
  await press(friend, /^.*@planner's city/);
  await press(friend, 'Like this city');
  await waitForMessage(friend, "You liked @planner's city");
  await press(friend, 'Back to my city');
  await friend.locator('#cpanel').getByText('How do I score more?').waitFor();
  // An empty land begins with a street, until something else is chosen.
  await pressExactly(friend, 'Cottage');
  await friend.getByRole('button', { name: 'Cottage', pressed: true }).waitFor();
  const city = () => game.ask<MyZezoCity>('/rest/v1/rpc/empire_mycity_get', { p_handle: null }, token);
  expect(await city()).toMatchObject({ likes: 1, views: 1, tax_ready: false });
});

test("Escape and the back button don't decide which of two versions is kept", async () => {
  const page = await game.visit('/', { ...phone, as: '@undecided' });
  const token = await tokenOf(page);
  const pool: MyZezoCell = [1, 1, 'pool', 0];
  await game.ask(
    '/rest/v1/rpc/empire_mycity_save',
    { p_data: { c: [pool] }, p_version: 0, p_save: 'there' },
    token,
  );
  const tree: MyZezoCell = [1, 1, 'tree', 0];
  const unsent = { handle: '@undecided', changes: [{ was: null, now: tree }], since: [] };
  await page.evaluate((left) => localStorage.setItem('korl-my-zezo', JSON.stringify([left])), unsent);
  const panel = page.locator('#cpanel');
  await panel.getByRole('button', { name: 'Menu', exact: true }).click();
  await panel.getByRole('button', { name: 'Maps & travel' }).click();
  await panel.getByRole('button', { name: /^My Zezo/ }).click();
  await waitForText(page, 'Which one do you want to keep?');
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');
  // Going back closes the dialog only for some milliseconds.
  await waitForText(page, 'Which one do you want to keep?');
  await page.goBack();
  await press(page, 'What I made on this device');
  const cells = async () =>
    (await game.ask<MyZezoCity>('/rest/v1/rpc/empire_mycity_get', { p_handle: null }, token)).data.c;
  await expect.poll(cells).toEqual([tree]);
});
