import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { press, tokenOf, write } from './player.ts';

/** Players who join are rich, with a bakery and two neighbouring empty plots. @anna also owns a mall, @benny a gym. */
const game = openGame({}, async (call) => {
  await call.all`delete from plots where x between 40 and 46 and y between 40 and 54`;
  await call.all`create function settle() returns trigger language plpgsql as $$
    declare place int := 40 + (select count(*) from plots where x between 40 and 46 and y = 50);
    begin
      update players set earned = 3000000, balance = balance + 2000000 where id = new.id;
      insert into ledger (player, at, kind, delta) values (new.id, now(), 'test', 2000000);
      insert into furniture (code, owner) values ('vx_fire', new.id);
      insert into vehicles (owner, model, paid) values (new.id, 'super', 4000000);
      insert into plots (x, y, owner, land, paid, item, rent_from) values
        (place, 50, new.id, 9000, 2000, 'bakery', now()),
        (place, 51, new.id, 9000, 2000, null, null), (place, 52, new.id, 9000, 2000, null, null);
      if new.handle = '@anna' then
        insert into plots (x, y, owner, land, paid, item, rent_from) values
          (41, 41, new.id, 9000, 1000, 'mall', now()), (40, 41, new.id, 9000, 1000, 'big_part', null),
          (41, 40, new.id, 9000, 1000, 'big_part', null), (40, 40, new.id, 9000, 1000, 'big_part', null);
      elsif new.handle = '@benny' then
        insert into plots (x, y, owner, land, paid, item, rent_from) values (43, 40, new.id, 9000, 1000, 'gym', now());
      end if;
      return new;
    end $$`;
  await call.all`create trigger settle after insert on players
    for each row when (new.account is not null) execute function settle()`;
});

/** Opens the city, and waits for the player's data. */
async function enter(as: string) {
  const page = await game.visit('/', { as });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  return page;
}

async function openTrades(page: Page) {
  await press(page, 'Menu');
  await press(page, /Me & friends/);
  await press(page, /Trades.*Swap/);
}

async function startTrade(page: Page, other: string) {
  await page.getByRole('textbox', { name: 'Trade with player' }).fill(other);
  await press(page, 'New trade');
  return page.getByRole('dialog', { name: /Trade with/ });
}

function ownerOf(page: Page, x: number, y: number) {
  return page.evaluate((key) => __zezoApi?.zezo().map[key]?.handle, `${x},${y}`);
}

/** Closes the game while it isn't needed, to save CPU time. */
function rest(page: Page) {
  return page.goto('about:blank');
}

async function comeBack(page: Page) {
  await page.goto('/');
  await page.waitForFunction(() => __zezoApi?.zezo().me);
}

test('a gym and coins are traded for a mall, all maps show it, and an older offer fails', async () => {
  const owner = await game.join('@anna');
  const carla = await game.join('@carla');
  const older = {
    p_to: '@anna',
    p_give_plots: [],
    p_get_plots: [[40, 40]],
    p_give_coins: 950_000,
    p_get_coins: 0,
  };
  await game.ask('/rest/v1/rpc/empire_trade_offer', older, carla.access_token);

  const benny = await enter('@benny');
  await openTrades(benny);
  const nobody = await startTrade(benny, 'ana');
  await nobody.getByText('That player does not exist').waitFor();
  await nobody.getByRole('button', { name: 'Close' }).click();
  const offer = await startTrade(benny, 'anna');
  await offer.getByRole('button', { name: 'Send trade offer' }).click();
  await benny.getByText('Add something to the trade').waitFor();
  await offer.getByRole('button', { name: /Gym/ }).click();
  await offer.getByRole('button', { name: /Mall.*4 plots/ }).click();
  // A press beside the window doesn't discard the offer.
  await benny.mouse.click(5, 5);
  await write(offer.getByRole('textbox', { name: 'Coins you give' }), '900k');
  await offer.getByRole('button', { name: 'Send trade offer' }).click();
  await benny.getByText('Write a number, like 1,500.').waitFor();
  await write(offer.getByRole('textbox', { name: 'Coins you give' }), '900,000');
  await write(offer.getByRole('textbox', { name: 'Message' }), 'Deal?');
  // The other player's new buildings appear in the list, and the rest of the offer stays.
  await offer.getByRole('button', { name: /empty plot.*40,51/ }).click();
  const road = { p_x: 40, p_y: 51, p_item: 'road' };
  await game.ask('/rest/v1/rpc/empire_build', road, owner.access_token);
  await offer.getByRole('button', { name: 'Send trade offer' }).click();
  await offer.getByRole('button', { name: /Road.*40,51/, pressed: true }).click();
  await offer.getByRole('button', { name: 'Send trade offer' }).click();
  await benny.getByText('Offer sent to @anna').waitFor();
  await benny.getByText('Waiting').waitFor();
  await rest(benny);

  const anna = await enter('@anna');
  await press(anna, /@benny offers you a trade/);
  const trade = anna.locator('.trrow', { hasText: '@benny → you' });
  await trade.getByText('Deal?').waitFor();
  await trade.getByRole('button', { name: 'Accept' }).click();
  const question = anna.getByRole('dialog', { name: 'Accept this trade?' });
  await question
    .getByText(/^You give: Shopping Mall \(41,41\)\sYou get: Gym \(43,40\), 900,000 coins/)
    .waitFor();
  await question.getByRole('button', { name: 'Accept' }).click();
  await anna.getByText('Trade done!').waitFor();
  await expect.poll(() => ownerOf(anna, 41, 41)).toBe('@benny');
  expect(await ownerOf(anna, 43, 40)).toBe('@anna');
  const expired = anna.locator('.trrow', { hasText: '@carla → you' });
  await expired.getByText('Expired').waitFor();
  expect(await expired.getByRole('button', { name: 'Accept' }).count()).toBe(0);
  await rest(anna);

  await comeBack(benny);
  await expect.poll(() => ownerOf(benny, 40, 40)).toBe('@benny');
  // A player who was away gets a notification that leads there.
  await press(benny, /@anna accepted your trade/);
  await benny.locator('.trrow', { hasText: 'You → @anna' }).getByText('Done').waitFor();
  await benny.evaluate(() => {
    localStorage['korl-city-set'] = '{"lang":"es"}';
  });
  await comeBack(benny);
  await benny.evaluate(() => __zezoApi?.panel('trades'));
  await benny.getByText('900.000 monedas ⇄').waitFor();
});

test("a friend can build on a player's empty plots until they are removed as partner", async () => {
  await game.join('@emil');
  const dora = await enter('@dora');
  await press(dora, 'Social');
  await press(dora, /Neighbours & meeting points/);
  await dora.getByRole('textbox', { name: 'Player name' }).fill('emil');
  await press(dora, 'Add partner');
  await dora.getByText('@emil can now build on your empty plots').waitFor();
  await rest(dora);

  const emil = await enter('@emil');
  const own = await emil.evaluate(() =>
    Object.values(__zezoApi?.zezo().map ?? {}).find(({ handle }) => handle === '@dora'),
  );
  const x = own?.x ?? 0;
  const select = (y: number) => emil.evaluate(([x = 0, y = 0]) => __zezoApi?.select(x, y), [x, y]);
  const box = emil.locator('.cbox', { hasText: 'Build here for @dora' });
  await select(51);
  await box.getByRole('combobox').selectOption({ label: 'Road · Free' });
  await box.getByRole('button', { name: 'Build (you pay)' }).click();
  await emil.getByText('Built for @dora!').waitFor();
  await select(52);
  await box.getByRole('combobox').selectOption({ label: 'Cabin · 4,500 ¢' });
  await box.getByRole('button', { name: 'Build (you pay)' }).click();
  await emil.getByRole('dialog').getByRole('button', { name: 'Build' }).click();
  await expect.poll(() => emil.evaluate((key) => __zezoApi?.zezo().map[key]?.item, `${x},52`)).toBe('cabin');
  const token = await tokenOf(emil);
  await rest(emil);

  await comeBack(dora);
  await press(dora, 'Social');
  await press(dora, /Neighbours & meeting points/);
  await press(dora, 'Remove');
  await dora.getByText('Removed @emil as build partner').waitFor();
  const site = { p_x: x, p_y: 50, p_item: 'road' };
  await expect(game.ask('/rest/v1/rpc/empire_build_for', site, token)).rejects.toThrow('not_partner');
});

test('a player bids on furniture in the storage of a friend, then swaps their own for it', async () => {
  await game.join('@fay');
  const gus = await enter('@gus');
  await press(gus, 'Menu');
  await press(gus, /Me & friends/);
  await press(gus, /Storage & trades/);
  await gus.getByRole('textbox', { name: 'Player' }).fill('fay');
  await press(gus, 'Show their storage');
  const found = gus.getByText('@fay has 1 item in storage.');
  await expect
    .poll(() => found.evaluate((text) => text.getBoundingClientRect().bottom < innerHeight))
    .toBe(true);
  // Typed text survives a rebuild of the panel.
  await gus.getByRole('textbox', { name: 'Player' }).fill('em');
  await gus.locator('.sti').nth(1).click();
  expect(await gus.getByRole('textbox', { name: 'Player' }).inputValue()).toBe('em');
  await press(gus, 'Bid on one item');
  const bid = gus.getByRole('dialog');
  await write(bid.getByRole('textbox'), '300');
  await bid.getByRole('button', { name: 'Send offer' }).click();
  await gus.getByText('Offer sent to @fay').waitFor();
  await gus.locator('.sti').first().click();
  await press(gus, 'Send trade offer');
  await gus.getByText('Your offers · 1').waitFor();
  await gus.close();

  const fay = await enter('@fay');
  await fay.getByText('for your Fireplace for two').waitFor();
  await press(fay, /@gus offers you a trade/);
  await fay.getByText('You get: Fireplace for two').waitFor();
  await press(fay, 'Accept');
  const question = fay.getByRole('dialog', { name: 'Accept this trade?' });
  await question.getByText('You get: Fireplace for two').waitFor();
  await question.getByRole('button', { name: 'Accept' }).click();
  await fay.getByText('Trade done. The items are in your storage.').waitFor();
  await fay.getByText('1 for 1 item · done').waitFor();
});
