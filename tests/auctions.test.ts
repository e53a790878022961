import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { answer, approveAll, press, waitForText } from './player.ts';

/** @owner has a bakery, and @anna a tenth of its rent. Auctions end soon after the first bid. */
const game = openGame({}, async (call) => {
  await call.all`delete from plots where x = 40 and y = 48`;
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      update players set earned = 20000 where id = new.id;
      if new.handle = '@owner' then
        insert into plots (x, y, owner, land, paid, item, rent_from, built_at)
          values (40, 48, new.id, 9000, 2000, 'bakery', now(), now());
      elsif new.handle = '@anna' then
        insert into partners (building, player, pct, price, since)
          select building, new.id, 10, 1000, now() from plots where x = 40 and y = 48;
      end if;
      return new;
    end $$`;
  await call.all`create trigger settle after insert on players for each row execute function settle()`;
  await call.all`create function hurry() returns trigger language plpgsql as $$ begin
      new.ends_at = least(new.ends_at, now() + interval '15 seconds');
      return new;
    end $$`;
  await call.all`create trigger hurry before update on auctions for each row execute function hurry()`;
});

async function player(as: string) {
  const page = await game.visit('/', { as, viewport: { width: 1280, height: 800 } });
  await approveAll(page);
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  return page;
}

async function openHouse(page: Page) {
  await press(page, 'Menu');
  await press(page, /Build & property/);
  await press(page, /Auction House/);
}

async function openBakery(page: Page) {
  await page.evaluate(() => __zezoApi?.select(40, 48));
  await page.locator('.ctile').getByText('Shareholders').waitFor();
}

test("a partner's share is won at an auction, paid for, and bid on by the next player", async () => {
  await game.join('@owner');
  const anna = await player('@anna');
  await openHouse(anna);
  const auction = anna.getByRole('button', { name: /^\W*Auction$/ });
  await auction.click({ force: true });
  await waitForText(anna, 'Link your wallet first');
  await press(anna, 'Link my wallet');
  await anna.getByText('Link your wallet to bid').waitFor({ state: 'detached' });
  await auction.click();
  await waitForText(anna, 'You get 95%');
  await answer(anna, '99', 'Next');
  await waitForText(anna, 'The least is 100.');
  await answer(anna, '1,000', 'Next');
  await press(anna, '6 hours');
  await waitForText(anna, 'Your auction is live!');
  await waitForText(anna, /5h 59m/);
  await anna.close();

  const ben = await player('@benny');
  await openHouse(ben);
  await press(ben, 'Bid 1,000');
  await waitForText(ben, 'Link your wallet first');
  await press(ben, 'Link my wallet');
  await ben.getByText('Link your wallet to bid').waitFor({ state: 'detached' });
  await press(ben, 'Bid 1,000');
  await answer(ben, '2,000', 'Bid');
  await waitForText(ben, 'You lead');
  await game.pass(15, ben);
  await ben.getByText('You won!').waitFor();
  await ben.evaluate(() => __zezoApi?.panel('offers'));
  await press(ben, 'Cancel');
  await waitForText(ben, 'you can’t bid at auctions for a week');
  await press(ben, 'Keep it');
  await ben.reload();
  await press(ben, 'Home');
  await ben.getByText('You won: 10% of a Bakery').waitFor();
  await press(ben, 'Pay now');
  await press(ben, 'Pay 2,000 $KORL');
  await press(ben, 'Continue');
  await waitForText(ben, 'It’s yours!');
  await ben.getByText('You won!').waitFor({ state: 'detached' });

  const cem = await player('@cemal');
  await openBakery(cem);
  await press(cem, 'Bid');
  await press(cem, /City coins/);
  await waitForText(cem, 'Your offer holds for a week.');
  await answer(cem, '1,200', 'Send offer');
  await waitForText(cem, 'Offer sent to @benny');
  await ben.reload();
  await press(ben, /@cemal bids 1,200 ¢/);
  await waitForText(ben, 'holds for 6d 23h');
  await press(ben, 'Accept');
  await press(ben, 'Sell');
  await waitForText(ben, /· sold/);
  await cem.reload();
  await openBakery(cem);
  expect(await cem.locator('.ctile').getByText('@cemal').count()).toBe(1);
});
