import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { type Point, positionOf } from './on-the-map.ts';
import { answer, press, pressExactly, tokenOf, waitForMessage } from './player.ts';

/** Players who join have had a shop for long, and haven't eaten for eight days. */
const game = openGame({}, async (call) => {
  await call.all`create function save_up() returns trigger language plpgsql as $$ begin
      new.balance := new.balance + 30000;
      new.created_at := new.created_at - interval '8 days';
      update accounts set created_at = created_at - interval '8 days' where id = new.account;
      return new;
    end $$`;
  await call.all`create trigger save_up before insert on players for each row execute function save_up()`;
});
const phone = { viewport: { width: 360, height: 740 }, isMobile: true, hasTouch: true };

test('on a phone, a player eats, works a shift, finds a golden coin, and adopts a pet', async () => {
  const page = await game.visit('/', { as: '@strolling', drawsMap: true, ...phone });
  const open = async (group: string, place: string) => {
    await pressExactly(page, 'Menu');
    await page.locator('.cgcats button', { hasText: group }).click();
    await page.locator('.cq', { hasText: place }).click();
  };

  await open('Food & fun', 'Market Hall');
  await page.locator('.cgoods .cq', { hasText: 'Carrot' }).first().click();
  await answer(page, '1', 'Buy');
  await open('Food & fun', 'Pantry & kitchen');
  await page.getByText('Hungry').first().waitFor();
  expect(await page.locator('#cpanel :is(.cpantry, .cdish)').first().innerText()).toContain('Carrot');
  await pressExactly(page, 'Eat');
  await waitForMessage(page, 'Your hunger is gone');

  await open('Earn coins', 'Jobs');
  await pressExactly(page, 'Work shift');
  await waitForMessage(page, 'Shift done');
  await page.getByText('2 shifts left today').waitFor();

  await open('Food & fun', 'Golden coins');
  await waitForMessage(page, 'Tap it!');
  const token = await tokenOf(page);
  const coins = await game.ask<[number, number, number][]>('/rest/v1/rpc/empire_hunt_list', {}, token);
  const box = await page.locator('#ccv').boundingBox();
  const places = await Promise.all(coins.map(([, x, y]) => positionOf(page, { x, y })));
  // Other coins may be hidden behind houses.
  const { x: left = 0, y: top = 0, width = 0, height = 0 } = box ?? {};
  const fromMiddle = ({ x, y }: Point) => Math.hypot(x - left - width / 2, y - top - height / 2);
  const [closest = { x: 0, y: 0 }] = places.sort((one, other) => fromMiddle(one) - fromMiddle(other));
  await page.touchscreen.tap(closest.x, closest.y - 10);
  await waitForMessage(page, 'You found a golden coin!');

  await open('Food & fun', 'Pets');
  await page.locator('.cgoods .cq', { hasText: 'Rabbit' }).click();
  await pressExactly(page, 'Adopt');
  await waitForMessage(page, 'Welcome home, Rabbit!');
  await press(page, 'Get food');
});
