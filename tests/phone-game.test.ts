import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { approveAll, tapSeparately, waitForMessage, waitForText } from './player.ts';

/** Ben lives in a tent beside his shop. Players who earn rent may spend all their coins. */
const game = openGame({}, async (call) => {
  await call.all`delete from plots where x = 9 and y between 29 and 30`;
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      if new.handle = '@benn' then
        insert into plots (x, y, owner, land, paid, item, rent_from)
          values (9, 29, new.id, 9000, 2000, 'lemonade', now()), (9, 30, new.id, 9000, 2000, 'tent', null);
      end if;
      return new;
    end $$`;
  await call.all`create trigger settle after insert on players for each row execute function settle()`;
});

/** Opens the game on a small phone, as from the home screen. */
async function play(as: string) {
  const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };
  const page = await game.visit('/vobblehall/?app=city', { as, ...phone });
  await page.waitForFunction(() => __zezoApi?.zezo().ready && __zezoApi.zezo().me);
  await approveAll(page);
  return page;
}

/** Taps buttons one after another, and scrolls to those further down. */
async function touch(page: Page, ...names: (string | RegExp)[]) {
  for (const name of names)
    await tapSeparately(page.getByRole('button', { name, exact: typeof name === 'string' }).last());
}

async function write(page: Page, text: string) {
  await page.getByRole('dialog').last().getByRole('textbox').tap();
  await page.keyboard.type(text);
}

test('a sign is made, saved and put up for sale', async () => {
  const anna = await play('@anna');
  await touch(anna, 'Menu', /^\$KORL & crypto/, /^Holder perks/, /Link my wallet$/);
  await waitForText(anna, 'Checked just now');
  await touch(anna, 'Menu', /^\$KORL & crypto/, /^Builder Centre/, /^Sign & logo/, 'Save in My creations');
  await write(anna, 'Duck bar');
  await touch(anna, 'Save');
  await waitForMessage(anna, 'Saved in My creations');
  await touch(anna, 'Put onchain');
  await write(anna, '250');
  await touch(anna, 'Put onchain');
  await anna.locator('.work', { hasText: 'Duck bar' }).getByText('250 $KORL').waitFor();
});

test('a tent is furnished, and a house is built at the lakes', async () => {
  const ben = await play('@benn');
  await touch(ben, 'Menu', /^Build & property/, /^My home/, /Store$/, /^Double bed/, 'Buy');
  await touch(ben, 'Put it here', 'Save home');
  await waitForMessage(ben, 'Home saved');
  await touch(ben, 'Close');

  await touch(ben, 'Menu', /^Build & property/, /^Your Lakes house/, 'Choose a lot', /^Buy for/);
  await touch(ben, /^Pay with \$KORL/);
  await waitForMessage(ben, 'The lot is yours!');
  await ben.locator('#ctile').getByRole('button', { name: 'Build' }).tap();
  await touch(ben, 'Begin with a small house', 'Save');
  await ben
    .getByRole('dialog', { name: /^Save your house/ })
    .getByRole('button', { name: 'Save' })
    .tap();
  await waitForMessage(ben, 'Saved!');
});

test('guests of the hotel talk and cheer', async () => {
  const [anna, ben] = await Promise.all([play('@anna'), play('@benn')]);
  for (const guest of [anna, ben]) await touch(guest, 'Menu', /^Maps & travel/, /^KORL Hotel/);
  await anna.getByPlaceholder('Say something…').tap();
  await anna.keyboard.type('Is this seat free?');
  await anna.keyboard.press('Enter');
  await ben.locator('.hwords', { hasText: 'Is this seat free?' }).waitFor();
  await touch(ben, '🎉');
  await anna.locator('.hemote', { hasText: '🎉' }).waitFor();
});

test("on an enlarged page, an open keyboard hides the tabs, but a switch doesn't", async () => {
  const page = await play('@larger');
  await page.setViewportSize({ width: 240, height: 445 });
  const tabs = page.locator('.catabs');
  await page.evaluate(() => __zezoApi?.panel('settings'));
  await page.getByRole('switch').first().tap();
  expect(await tabs.isVisible()).toBe(true);
  await page.evaluate(() => __zezoApi?.panel('soc'));
  await page.locator('#cpanel .cwrite input').focus();
  await page.setViewportSize({ width: 240, height: 250 });
  await tabs.waitFor({ state: 'hidden' });
});

test('one tap opens a search result while the keyboard is open', async () => {
  const page = await play('@searching');
  await page.evaluate(() => __zezoApi?.panel('menu'));
  await page.getByRole('searchbox').tap();
  await page.setViewportSize({ width: 360, height: 350 });
  await page.locator('.typing').waitFor();
  await page.keyboard.type('bank');
  await touch(page, /^Zezo Bank/);
  await page.locator('#cpanel[data-v=bank]').waitFor();
});
