import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { FoodMe } from '../records/leisure/food.ts';
import type { FarmMe } from '../records/worlds/village/farm.ts';
import { openFirstShop } from './first-shop.ts';
import { openGame } from './game.ts';
import { approveAll, press, tokenOf, waitForMessage, waitForText } from './player.ts';

/** Crops ripen in seconds instead of hours, and trucks request carrots. */
const game = openGame({}, async (call) => {
  await call.all`create function hurry() returns trigger language plpgsql as $$ begin
      new.ready_at := new.planted_at + (new.ready_at - new.planted_at) / 1000;
      return new;
    end $$`;
  await call.all`create trigger hurry before insert on garden_beds for each row execute function hurry()`;
  await call.all`create function want_carrots() returns trigger language plpgsql as $$ begin
      new.need := '{"carrot": 4}';
      return new;
    end $$`;
  await call.all`create trigger want before insert on truck_orders for each row execute function want_carrots()`;
  await call.all`create function equip() returns trigger language plpgsql as $$ begin
      insert into pantry values (new.id, 'pumpkinpie', 3), (new.id, 'pumpkin', 4), (new.id, 'egg', 2),
        (new.id, 'seed_melon', 10);
      insert into village_homes values (1, new.id, 1) on conflict (id) do update set owner = new.id;
      insert into farm_stock values (new.id, 'hen', 1);
      update players set balance = 90000 where id = new.id;
      return new;
    end $$`;
  await call.all`create trigger equip after insert on players for each row when (new.handle = '@equipped')
    execute function equip()`;
});
const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

const panelOf = (page: Page) => page.locator('#cpanel');
const coinsOf = async (page: Page) =>
  Number((await page.locator('.cpurse b').textContent())?.replace(/\D/g, ''));

/** Travels there through the menu, like a newcomer. */
async function flyToTheVillage(page: Page) {
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  const panel = panelOf(page);
  await panel.getByRole('button', { name: 'Menu', exact: true }).click();
  await panel.getByRole('button', { name: 'Maps & travel' }).click();
  await panel.getByRole('button', { name: /^The Village/ }).click();
  await page.waitForFunction(() => __zezoApi?.zezo().world === 2);
  await page.locator('.ctabs').getByRole('button', { name: 'Village' }).click();
}

test('a newcomer without a home finds the Village, buys eggs there, cooks, and earns more rent', async () => {
  const { access_token: token } = await game.join('@guest_cook');
  const { x: px, y: py } = await openFirstShop(game, token);
  const rentOfShop = () => game.ask<number>('/rest/v1/rpc/empire_rate', { px, py }, token);
  const rent = await rentOfShop();
  const page = await game.visit('/', { ...phone, as: '@guest_cook' });
  await flyToTheVillage(page);
  const panel = panelOf(page);
  await panel.getByRole('button', { name: 'Market Hall' }).click();
  await panel.getByRole('button', { name: '× 1', exact: true }).click();
  const before = await coinsOf(page);
  const egg = panel.locator('.cgoods button', { hasText: 'Egg' }).first();
  await egg.click();
  await egg.getByText('×1').waitFor();
  expect(before - (await coinsOf(page))).toBe(90);

  await page.evaluate(() => __zezoApi?.panel('food'));
  const pie = panel.locator('.cdish', { hasText: 'Pumpkin pie' });
  await pie.getByText('1/1').waitFor();
  await pie.getByRole('button', { name: 'Buy the rest' }).click();
  await pie.getByRole('button', { name: 'Cook' }).click();
  await pie.getByRole('button', { name: 'Eat' }).click();
  await waitForMessage(page, 'Delicious! +5% rent for 24 hours.');
  await waitForText(page, 'Well fed · +5% rent');
  // The server confirms the bonus.
  await page.reload();
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  await panel.getByText('Well fed · +5% rent').waitFor({ state: 'attached' });
  expect(await rentOfShop()).toBeGreaterThan(rent);
});

test('an owner plants, harvests once it is ripe, and loads a truck', async () => {
  const page = await game.visit('/', { ...phone, as: '@new_farmer' });
  const token = await tokenOf(page);
  await approveAll(page);
  await flyToTheVillage(page);
  const panel = panelOf(page);
  const cottage = panel.locator('.chomerow', { hasText: 'Cottage · 6 beds' }).first();
  await cottage.getByRole('button', { name: 'View' }).click();
  const card = page.locator('#ctile');
  await card.getByRole('button', { name: 'Buy for 40,000 $KORL' }).click();
  await press(page, 'Pay with $KORL');
  await card.getByText('6 beds are empty').waitFor();
  await card.getByRole('button', { name: 'Bed 1: empty' }).click();
  await card.getByRole('button', { name: /^Carrot/ }).click();
  await card.getByRole('button', { name: 'Bed 1: Carrot, growing' }).waitFor();
  await card.getByRole('button', { name: 'Plant all 5' }).click();
  await card.getByRole('button', { name: 'Harvest all (6)' }).waitFor();
  await card.getByRole('button', { name: 'Bed 1: Carrot, ripe' }).click();
  await card.getByRole('button', { name: 'Harvest', exact: true }).click();
  await card.getByRole('button', { name: 'Harvest all (5)' }).click();
  await card.getByRole('button', { name: 'Plant all 6' }).waitFor();
  const carrots = async () =>
    (await game.ask<FoodMe>('/rest/v1/rpc/empire_food_me', {}, token)).pantry.carrot;
  await expect.poll(carrots).toBe(24);

  await page.evaluate(() => __zezoApi?.panel('farm'));
  const truck = panel.locator('.ctruck').first();
  const load = truck.getByRole('button', { name: 'Deliver' });
  const before = await coinsOf(page);
  await load.click();
  await waitForText(page, '1 / 12 today');
  expect(await coinsOf(page)).toBeGreaterThan(before);
  const loaded = async () => (await game.ask<FarmMe>('/rest/v1/rpc/empire_farm_me', {}, token)).done_today;
  await expect.poll(loaded).toBe(1);
  // The next truck has arrived.
  await load.waitFor();
});

/** Runs in the page. Presses a button of the panel faster than a player could. */
function pressFast([name, times]: readonly [name: string, times: number]) {
  const button = () =>
    [...document.querySelectorAll('#cpanel button:enabled')].find(({ textContent }) =>
      textContent.includes(name),
    );
  const { left = 0, top = 0, width = 0, height = 0 } = button()?.getBoundingClientRect() ?? {};
  const options = { bubbles: true, detail: 1, clientX: left + width / 2, clientY: top + height / 2 };
  for (let press = 0; press < times; press++) {
    for (const type of ['pointerdown', 'pointerup']) button()?.dispatchEvent(new PointerEvent(type, options));
    button()?.dispatchEvent(new MouseEvent('click', options));
  }
}

test('quick presses each cook a pie or buy a hen, but a double press eats a single pie', async () => {
  const page = await game.visit('/', { as: '@equipped' });
  const token = await tokenOf(page);
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  const pressed = async (screen: string, name: string, times: number) => {
    await page.evaluate((key) => __zezoApi?.panel(key), screen);
    await panelOf(page).getByRole('button', { name }).first().waitFor();
    // Waits, so that earlier presses don't count as part of a double press.
    await page.waitForTimeout(800);
    await page.evaluate(pressFast, [name, times] as const);
  };
  const food = () => game.ask<FoodMe>('/rest/v1/rpc/empire_food_me', {}, token);
  const farm = () => game.ask<FarmMe>('/rest/v1/rpc/empire_farm_me', {}, token);
  await pressed('food', 'Cook', 2);
  await pressed('food', 'Eat', 2);
  await pressed('farm', '+1', 4);
  await expect.poll(farm).toMatchObject({ own: { hen: 5 } });
  expect(await food()).toMatchObject({ pantry: { pumpkinpie: 4 } });
});

test('there is no suggested price for seeds that were bought for $KORL', async () => {
  const page = await game.visit('/', { as: '@equipped' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.panel('hall2'));
  await press(page, 'Melon seeds');
  await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
  const price = page.getByRole('dialog', { name: 'Price per item' });
  expect(await price.getByRole('textbox').inputValue()).toBe('');
  await price.getByRole('button', { name: 'Sell' }).click();
  expect(await price.isVisible()).toBe(true);
});
