import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { ParkView } from '../records/worlds/zire-vivi/park.ts';
import { openFirstShop } from './first-shop.ts';
import { openGame } from './game.ts';
import type { Point } from './on-the-map.ts';
import { answer, press, waitForMessage } from './player.ts';

/** Players who join have already played for a week, as tickets only count from then on. They also have some coins. */
const game = openGame({}, async (call) => {
  await call.all`create function save_up() returns trigger language plpgsql as
    $$ begin new.balance := 3000; return new; end $$`;
  await call.all`create trigger saved before insert on players for each row execute function save_up()`;
  await call.all`create function earn() returns trigger language plpgsql as
    $$ begin new.earned := greatest(new.earned, 20000); return new; end $$`;
  await call.all`create trigger earned before update on players for each row
    when (old.earned = 0 and new.earned > 0) execute function earn()`;
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      insert into doings select new.id, 'playDay', current_date - day, 1 from generate_series(1, 8) as day;
      return new;
    end $$`;
  await call.all`create trigger settled after insert on players for each row execute function settle()`;
});
const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

/** Screen position of a cell of the park. */
async function positionOf(page: Page, u: number, v: number) {
  const box = await page.locator('#ccv').boundingBox();
  const at = await page.evaluate(([x, y]) => __zezoApi?.onCanvas(x, y), [300 + u, 300 + v] as const);
  return { x: (box?.x ?? 0) + (at?.x ?? 0), y: (box?.y ?? 0) + (at?.y ?? 0) };
}

async function tap(page: Page, u: number, v: number) {
  const { x, y } = await positionOf(page, u, v);
  await page.touchscreen.tap(x, y);
}

async function flick(page: Page, from: [number, number], to: [number, number]) {
  await swipe(page, await positionOf(page, ...from), await positionOf(page, ...to));
}

/** A swipe so fast that the browser only reports two points. */
async function swipe(page: Page, start: Point, end: Point) {
  const touch = await page.context().newCDPSession(page);
  const middle = { x: (start.x + end.x) / 2, y: (start.y + end.y) / 2 };
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [start] });
  for (const point of [middle, end])
    await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [point] });
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

test('a player reaches the first goal of a park by touch, and a friend pays, likes and signs', async () => {
  const { access_token: token } = await game.join('@park_owner');
  await openFirstShop(game, token);
  const page = await game.visit('/', { ...phone, as: '@park_owner' });
  await page.waitForFunction(() => __zezoApi?.zezo().me?.earned);
  const panel = page.locator('#cpanel');
  await panel.getByRole('button', { name: 'Menu', exact: true }).click();
  await panel.getByRole('button', { name: 'Maps & travel' }).click();
  await panel.getByRole('button', { name: /^My theme park/ }).click();
  const tools = page.locator('#pkbar');
  const done = () => tools.getByRole('button', { name: 'Done' }).click();
  await tools.getByRole('button', { name: 'Draw a path from the gate' }).click();
  await page.locator('.v5fly').waitFor({ state: 'detached' });

  // Starts beside the gate.
  await flick(page, [23, 46], [23, 41]);
  await done();
  const follow = async (advice: string, u: number, v: number) => {
    await tools.getByRole('button', { name: advice }).click();
    await tap(page, u, v);
    await done();
  };
  await follow('Put your first ride at the path', 24, 43);
  await follow('Riding makes thirsty', 22, 44);
  await follow('Two rides make a queue', 21, 42);
  await follow('Your guests are hungry', 24, 45);
  // On small maps, rewards come before the next advice.
  await tools.getByRole('button', { name: 'Somebody came: +500 ¢' }).click();
  await waitForMessage(page, 'Somebody came! +500 ¢');
  expect(await tools.getByRole('button', { name: 'Somebody came' }).count()).toBe(0);
  await follow('Flowers make the park nicer', 24, 46);
  const park = () => game.ask<ParkView>('/rest/v1/rpc/empire_park_view', { p_handle: '' }, token);
  const standing = async () => (await park()).items.map(({ code, x, y }) => `${code} ${x},${y}`);
  const path = [47, 46, 45, 44, 43, 42, 41].map((v) => `path 23,${v}`);
  await expect
    .poll(standing)
    .toEqual([
      ...path,
      'spiralslide 24,43',
      'lemonade 22,44',
      'bouncy 21,42',
      'popcorn 24,45',
      'p_flowers 24,46',
    ]);

  await tap(page, 24, 43);
  await tools.getByRole('button', { name: 'Price' }).click();
  await answer(page, '61', 'Set price');
  await page.getByText('Pick a price from 0 to 60.').waitFor();
  await answer(page, '6', 'Set price');
  await expect
    .poll(async () => (await park()).items.find(({ code }) => code === 'spiralslide')?.price)
    .toBe(6);

  // A swipe that starts on the turn buttons moves the map, and doesn't turn it.
  const cornerOf = async () => (await positionOf(page, 0, 0)).x;
  const [corner, buttons] = [await cornerOf(), await page.locator('#pkrot').boundingBox()];
  const { x = 0, y = 0 } = buttons ?? {};
  await swipe(page, { x: x + 25, y: y + 25 }, { x: x + 125, y: y + 25 });
  await expect.poll(async () => Math.round((await cornerOf()) - corner)).toBe(100);

  await openFirstShop(game, (await game.join('@best_friend')).access_token);
  const friend = await game.visit('/', { ...phone, as: '@best_friend' });
  await friend.waitForFunction(() => __zezoApi?.zezo().me?.earned);
  await friend.evaluate(() => __zezoApi?.go('parks'));
  const tile = friend.locator('#cpanel .cq', { hasText: '@park_owner' });
  expect(await tile.innerText()).toContain('10 ¢');
  await tile.click();
  await waitForMessage(friend, 'Ticket paid: 10 ¢ to @park_owner');
  await friend.locator('.v5fly').waitFor({ state: 'detached' });
  await friend.locator('#pkbar').getByRole('button', { name: 'Like this park' }).click();
  await waitForMessage(friend, 'Liked!');
  await tap(friend, 24, 43);
  await friend.locator('#pkbar').getByText('Price per guest: 6 ¢').waitFor();
  await friend.locator('#pkbar').getByRole('button', { name: 'Guestbook' }).click();
  const note = friend.getByLabel('Guestbook note');
  await note.fill('Look at www.example.com');
  await press(friend, 'Sign');
  await waitForMessage(friend, 'Write a short note without links');
  await note.fill('The slide is worth the climb.');
  await press(friend, 'Sign');
  await friend.getByText('The slide is worth the climb.').waitFor();
  await note.waitFor({ state: 'detached' });
  expect((await park()).visits).toBe(1);
});
