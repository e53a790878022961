import type { Page } from 'playwright-core';
import { test } from 'vitest';
import { welcomeWithShop } from '../backend/testing/land.ts';
import { openGame } from './game.ts';
import { answer, press, pressExactly, waitForMessage } from './player.ts';

/** Players who join have owned a restaurant for a while, and some fish. */
const game = openGame({}, async (call) => {
  await welcomeWithShop(call, 'restaurant', { y: 48, hours: 3, earned: 20_000 });
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      insert into pantry values (new.id, 'cod', 15);
      return new;
    end $$`;
  await call.all`create trigger settle after insert on players for each row execute function settle()`;
});

async function openDeals(page: Page) {
  await pressExactly(page, 'Menu');
  await page.locator('.cgcats button', { hasText: 'Money & business' }).click();
  await page.locator('.cq', { hasText: 'Supply deals' }).click();
}

test('a restaurant orders fish, and a friend delivers it from a phone and is paid at once', async () => {
  const anna = await game.visit('/', { as: '@anna' });
  await anna.waitForFunction(() => __zezoApi?.zezo().me);
  await anna.evaluate(() => __zezoApi?.select(40, 48));
  await press(anna, 'Buy from suppliers');
  await anna.getByLabel('Food', { exact: true }).selectOption({ label: '🐟 Cod' });
  await press(anna, 'Post deal');
  await answer(anna, '12.5', 'Next');
  await anna.getByText('Write a whole number').waitFor();
  await answer(anna, '100', 'Next');
  await answer(anna, '10', 'Post deal');
  await anna.getByText('Restaurant · 10 of 10 left today').waitFor();

  const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };
  const ben = await game.visit('/', { as: '@benny', ...phone });
  await openDeals(ben);
  const deal = ben.locator('.cjob', { hasText: '@anna' });
  await deal.getByRole('button', { name: 'Deliver' }).click();
  await answer(ben, '10', 'Deliver');
  await waitForMessage(ben, 'Delivered! +970 ¢');
  await deal.getByText('0 of 10 left today', { exact: true }).waitFor();

  await anna.reload();
  await anna.waitForFunction(() => __zezoApi?.zezo().me);
  await anna.evaluate(() => __zezoApi?.select(40, 48));
  await anna.getByText('On the menu: 10×').waitFor();
});
