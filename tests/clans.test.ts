import { expect, test } from 'vitest';
import { welcomeWithShop } from '../backend/testing/land.ts';
import { openGame } from './game.ts';
import { approveAll, press, pressExactly, waitForText } from './player.ts';

/** All players are in one clan, own a shop, and can afford every car. */
const game = openGame({}, async (call) => {
  await call.all`insert into clans (id, name, tag, logo) values (900, 'Oak Street', 'OAK', '{}')`;
  await call.all`alter table players alter clan set default 900`;
  await call.all`alter table players alter earned set default 50000`;
  await welcomeWithShop(call, 'carshop');
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      insert into vehicles (owner, model, paid) values (new.id, 'super', 2000000);
      return new;
    end $$`;
  await call.all`create trigger settle after insert on players for each row execute function settle()`;
});

async function open(handle: string, screen: string) {
  const page = await game.visit('/', { as: handle });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate((key) => __zezoApi?.panel(key), screen);
  return page;
}

test("the garage shows a car from another player's dealer and a kayak for $KORL, and sells the car", async () => {
  await game.join('@dealer');
  const page = await open('@driver', 'emp');
  await page.evaluate(() => {
    const shop = Object.values(__zezoApi?.zezo().map ?? {}).find(({ handle }) => handle === '@dealer');
    if (shop) __zezoApi?.select(shop.x, shop.y);
  });
  await press(page, /Open car dealer/);
  await waitForText(page, "You are at @dealer's Car Dealer: 5% of the price goes to them as commission.");
  await page.locator('.citem', { hasText: 'Hatchback' }).click();
  await pressExactly(page, 'Buy');
  await waitForText(page, 'Your garage · 2 / 5 cars');

  await approveAll(page);
  await page.locator('.citem', { hasText: 'Kayak' }).click();
  await press(page, /Pay with \$KORL/);
  await waitForText(page, 'Rent out');

  await pressExactly(page, 'Sell +4,000 ¢');
  await pressExactly(page, 'Sell');
  await waitForText(page, 'Your garage · 1 / 5 cars');
});

test('members build their house and lend each other coins', async () => {
  const borrower = await open('@borrower', 'clan');
  const lender = await open('@lender', 'clan');
  await lender.getByPlaceholder('Coins').fill('1,000');
  await pressExactly(lender, 'Contribute');
  await waitForText(lender, '1,000 ¢ of 25,000 ¢ for level 1.');
  // The amount is cleared, so that another press doesn't repeat the payment.
  expect(await lender.getByPlaceholder('Coins').inputValue()).toBe('');
  await pressExactly(lender, 'Offer loan');
  // Events of other players can rebuild the panel at any time.
  await lender.evaluate(() => __zezoApi?.panel('clan'));
  await waitForText(lender, 'Write a number, like 1,500.');
  await lender.getByLabel('To', { exact: true }).selectOption('@borrower');
  await lender.getByLabel('Interest').selectOption('5% interest');
  await lender.getByPlaceholder('Amount').fill('2000');
  await pressExactly(lender, 'Offer loan');
  await waitForText(lender, '5% interest · 7 days · offered');

  // The panel scrolls to the offer, which is below the clan's house.
  await press(borrower, 'See it');
  const accept = borrower.getByRole('button', { name: 'Accept', exact: true });
  await expect
    .poll(() => accept.evaluate((button) => button.getBoundingClientRect().bottom < innerHeight))
    .toBe(true);
  await accept.click();
  await pressExactly(borrower, 'Repay 2,100 ¢');
  await waitForText(borrower, '5% interest · 7 days · repaid');
  // Goals may pay out in the meantime, so the balance isn't compared.
  expect(await borrower.evaluate(() => __zezoApi?.zezo().me?.loans)).toMatchObject([{ owed: 0 }]);
});

test('a ticked block stays ticked when its card is rebuilt', async () => {
  const page = await open('@founder', 'emp');
  await page.evaluate(() => {
    const corners = Array.from({ length: 81 }, (_, block) => [8 * (block % 9), 8 * Math.floor(block / 9)]);
    corners.find(([x = 0, y = 0]) => {
      __zezoApi?.select(x, y);
      return document.querySelector('#ctile .ccheck');
    });
  });
  const claim = page.getByLabel('Claim this block as the OAK clan district');
  await claim.check();
  await page.evaluate(() => __zezoApi?.panel('emp'));
  expect(await claim.isChecked()).toBe(true);
});
