import type { Page } from 'playwright-core';
import { test } from 'vitest';
import { openGame } from './game.ts';
import { press, pressExactly, tokenOf, waitForMessage, waitForText, write } from './player.ts';

const HOME = { x: 9, y: 30 };

/** The first player to join owns a shop, a tent and an empty plot. All players have earned coins. */
const game = openGame({}, async (call) => {
  await call.all`delete from plots where x = ${HOME.x} and y between 29 and 31`;
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      update players set earned = 20000 where id = new.id;
      if exists (select from plots where x = 9 and y = 30) then return new; end if;
      insert into plots (x, y, owner, land, paid, item, rent_from)
        values (9, 29, new.id, 9000, 2000, 'lemonade', now()), (9, 30, new.id, 9000, 2000, 'tent', null),
          (9, 31, new.id, 9000, 2000, null, null);
      return new;
    end $$`;
  await call.all`create trigger settle after insert on players for each row execute function settle()`;
});

const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

async function goHome(page: Page) {
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(({ x, y }) => __zezoApi?.select(x, y), HOME);
  await press(page, 'Look inside');
}

/** On phones, the panel is closed until a tab is pressed. */
async function openPanel(page: Page, screen: string) {
  await page.locator('.ctabs').getByRole('button', { name: 'Menu' }).click();
  await page.evaluate((key) => __zezoApi?.panel(key), screen);
}

async function buy(page: Page, piece: string) {
  await page.getByRole('group', { name: 'Furnish' }).getByText('Store').click();
  await press(page, new RegExp(piece));
  await page
    .getByRole('dialog', { name: `Buy a ${piece}` })
    .getByRole('button', { name: 'Buy' })
    .click();
  await press(page, 'Put it here');
  await page.getByRole('heading', { name: piece }).waitFor();
}

/** Taps across the room until a piece is selected. */
async function choose(page: Page, piece: string) {
  const chosen = page.getByRole('heading', { name: piece });
  const canvas = page.locator('.inhome canvas').last();
  await page.getByText('Tap furniture or a painting').waitFor();
  for (let step = 0; !(await chosen.isVisible()); step++) {
    // The room gets smaller while an offer is written below it.
    const { width, height } = (await canvas.boundingBox()) ?? { width: 0, height: 0 };
    const [column, row] = [step % 12, Math.floor(step / 12) % 24];
    // Skips the lower corners, which contain buttons.
    await canvas.tap({ position: { x: (width * (column + 6.5)) / 24, y: (height * (row + 0.5)) / 24 } });
  }
}

test('a newcomer furnishes a tent by thumb, and a visitor buys the lamp', async () => {
  const anna = await game.visit('/', { as: '@Anna', ...phone });
  await goHome(anna);
  await buy(anna, 'Double bed');
  await buy(anna, 'Reading lamp');
  // Closing with unsaved changes asks for confirmation.
  await pressExactly(anna, 'Close');
  await press(anna, 'Stay');
  // Phones may discard pages in the background.
  await anna.reload();
  await goHome(anna);
  await waitForMessage(anna, 'It is not saved yet');
  await game.withoutNetwork(anna, async () => {
    await press(anna, 'Save home');
    await anna.getByRole('button', { name: 'Save home' }).and(anna.locator(':enabled')).waitFor();
  });
  const ben = await game.visit('/', { as: '@Ben', ...phone });
  await goHome(ben);
  await waitForText(ben, '@Anna has not furnished this home yet.');
  await press(anna, 'Save home');
  await waitForMessage(anna, 'Home saved');

  // His page updates without a reload.
  await choose(ben, 'Reading lamp');
  await ben.getByRole('group', { name: 'Pay with' }).getByText('Zezo coins').click();
  const amount = ben.getByRole('textbox', { name: 'Your offer' });
  await write(amount, '50');
  await press(ben, 'Send offer');
  await waitForMessage(ben, 'The minimum is');
  await ben.getByRole('group', { name: 'Pay with' }).getByText('Zezo coins').click();
  await press(ben, 'Send offer');
  await ben
    .getByRole('dialog', { name: /^Offer .* coins for this Reading lamp/ })
    .getByRole('button', { name: 'Send offer' })
    .click();
  await waitForMessage(ben, 'Offer sent to @Anna');

  await pressExactly(anna, 'Close');
  await openPanel(anna, 'offers');
  await press(anna, 'Accept');
  await pressExactly(anna, 'Sell');
  await waitForMessage(anna, 'Sold!');
  // The sold lamp is no longer in the room.
  await ben.getByRole('heading', { name: 'Reading lamp' }).waitFor({ state: 'detached' });
  await pressExactly(ben, 'Close');
  await openPanel(ben, 'storage');
  await waitForText(ben, 'Reading lamp');
});

test('furniture that is saved on one device appears on another', async () => {
  const page = await game.visit('/', { as: '@Anna', ...phone });
  await goHome(page);
  const token = await tokenOf(page);
  const buying = { p_code: 'plant' };
  const { id } = await game.ask<{ id: number }>('/rest/v1/rpc/empire_furn_buy', buying, token);
  const plant = page.getByRole('button', { name: 'Potted plant' });
  await plant.waitFor();
  const p_layout = { items: [{ id, gx: 0, gy: 0, r: 0 }], art: [], objs: [] };
  const room = { p_x: HOME.x, p_y: HOME.y, p_layout, p_wall: '#efe6da', p_floor: 'wood' };
  await game.ask('/rest/v1/rpc/empire_interior_save', room, token);
  await plant.waitFor({ state: 'detached' });

  const move = { p_x: HOME.x, p_y: HOME.y, p_tx: HOME.x, p_ty: HOME.y + 1 };
  await game.ask('/rest/v1/rpc/empire_move', move, token);
  await page.getByRole('group', { name: 'Furnish' }).getByText('Style').click();
  await press(page, 'Carpet');
  await press(page, 'Save home');
  await waitForMessage(page, 'Home saved');
});
