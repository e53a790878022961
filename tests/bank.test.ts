import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { buildAtOnce } from '../backend/testing/land.ts';
import { openGame } from './game.ts';
import { select } from './on-the-map.ts';
import { press, pressExactly, waitForText } from './player.ts';

/** Players who join own a shop beside two empty plots, and may buy a whole superblock. */
const game = openGame({}, async (call) => {
  await call.all`alter table players alter earned set default 50000`;
  await call.all`alter table players alter balance set default 20000000`;
  await call.all`delete from plots where (x between 40 and 46 and y between 40 and 46) or (x between 32 and 46 and y < 15)`;
  await call.all`update clans set block = null where block in (4, 5, 13, 14)`;
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      insert into vehicles (owner, model, paid) values (new.id, 'super', 130000000);
      insert into plots (x, y, owner, land, paid, item, rent_from)
        select 39 + number + (select count(*) from plots where x between 40 and 46 and y = 40), 40, new.id, 9000, 2000,
          case number when 1 then 'lemonade' end, case number when 1 then now() end
        from generate_series(1, 3) number;
      return new;
    end $$`;
  await buildAtOnce(call);
  await call.all`create trigger settle after insert on players for each row execute function settle()`;
});

async function open(as: string, options = {}) {
  const page = await game.visit('/', { as, ...options });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  return page;
}

function answer(page: Page, name: string | RegExp) {
  return page.getByRole('dialog').getByRole('button', { name, exact: true }).click();
}

test('coins are borrowed and paid back, and a home is built on a mortgage', async () => {
  const page = await open('@borrower');
  await pressExactly(page, 'Menu');
  await press(page, /Money & business/);
  await press(page, /Zezo Bank/);
  await page.getByRole('slider').fill('10000');
  await waitForText(page, 'Pay back 10,500 ¢ within a week, or 11,000 ¢ in two weeks.');
  await pressExactly(page, 'Borrow 10,000 ¢');
  await answer(page, 'Borrow');
  await waitForText(page, 'You have a loan of 10,000 ¢.');
  await pressExactly(page, 'Pay back 10,500 ¢');
  await answer(page, 'Pay back');
  await page.getByRole('slider').waitFor();
  await pressExactly(page, 'Savings');
  // The savings are far below the daily reward, so the panel scrolls there.
  await page.waitForFunction(() => {
    const { top = innerHeight } = document.querySelector('.csavings')?.getBoundingClientRect() ?? {};
    return top > 0 && top < innerHeight / 2;
  });
  await page.evaluate(() => __zezoApi?.panel('bank'));

  await select(page, { x: 41, y: 40 });
  await pressExactly(page, 'Choose a home to build');
  await page.locator('.citem', { hasText: 'Big Family House' }).click();
  await waitForText(page, 'Press Cancel to use a mortgage instead.');
  await answer(page, 'Cancel');
  await waitForText(page, 'Pay now: 18,000 ¢');
  await answer(page, 'Build');
  await waitForText(page, 'Big Family House opens in 18m. Your mortgage costs 9,900 ¢ a week for 8 weeks.');
  const card = page.locator('#ctile');
  await card.getByText('79,200 ¢ to pay').waitFor();
  expect(await card.getByRole('button', { name: 'Sell on the market' }).count()).toBe(0);
  await page.evaluate(() => __zezoApi?.panel('bank'));
  await waitForText(page, '0 ¢ of 79,200 ¢ paid');
  await pressExactly(page, 'Pay off 79,200 ¢');
  await answer(page, 'Pay off');
  await select(page, { x: 41, y: 40 });
  await card.getByRole('button', { name: 'Sell on the market' }).waitFor();
});

test('several plots are marked on the map and bought together', async () => {
  const page = await open('@planner');
  await select(page, { x: 42, y: 9 });
  const card = page.locator('#ctile');
  const parcels = card.locator('.cparcels button');
  const marked = () => page.evaluate(() => __zezoApi?.zezo().parcelHi);
  for (const [name, square] of [
    [/2×2 parcel/, { x: 42, y: 9, n: 2 }],
    [/Whole superblock/, { x: 32, y: 0, n: 15 }],
  ] as const) {
    await parcels.filter({ hasText: name }).filter({ hasText: '¢' }).hover();
    expect(await marked()).toEqual(square);
  }
  await parcels.filter({ hasText: '3×3' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Buy' }).hover();
  expect(await marked()).toEqual({ x: 42, y: 9, n: 3 });
  await answer(page, 'Buy');
  await waitForText(page, '9 plots bought for');
  await waitForText(page, 'Pick a building for plot 42,9.');
  const owner = await page.evaluate(() => __zezoApi?.zezo().map['44,11']?.handle);
  expect(owner).toBe('@planner');
  expect(await marked()).toBe(null);
});
