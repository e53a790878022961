import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { buildAtOnce } from '../backend/testing/land.ts';
import { openGame } from './game.ts';
import { positionOf } from './on-the-map.ts';
import { press, pressExactly, waitForMessage } from './player.ts';

/** Players who join own a shop, two empty lots by a street in Divo Hills, and coins to build with. */
const game = openGame({}, async (call) => {
  await call.all`delete from plots where (x between 8 and 14 and y between 26 and 30) or (x = 40 and y = 40)`;
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      if exists (select from plots where x = 40 and y = 40) then return new; end if;
      insert into plots (x, y, owner, land, paid) select x, y, new.id, 9000, 2000
        from unnest(array[9, 10, 12, 13]) x, unnest(array[29, 30]) y;
      insert into plots (x, y, owner, land, paid, item, rent_from)
        values (40, 40, new.id, 9000, 2000, 'lemonade', now());
      update players set balance = balance + 60000 where id = new.id;
      insert into ledger (player, at, kind, delta) values (new.id, now(), 'present', 60000);
      return new;
    end $$`;
  await buildAtOnce(call);
  await call.all`create trigger settle after insert on players for each row execute function settle()`;
});

const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

async function select(page: Page, x: number, y: number) {
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(([column, row]) => __zezoApi?.select(column, row), [x, y] as const);
}

function itemAt(page: Page, place: string) {
  return page.evaluate((key) => __zezoApi?.zezo().map[key]?.item, place);
}

function confirm(page: Page, question: RegExp, answer: string) {
  return page.getByRole('dialog', { name: question }).getByRole('button', { name: answer }).click();
}

test('a house is drawn and built on four plots in town, moved, rotated, redrawn and sold', async () => {
  const anna = await game.visit('/', { as: '@Anna', ...phone });
  await select(anna, 40, 40);
  await select(anna, 12, 29);
  await press(anna, 'Build your own house (4 plots)');
  await press(anna, 'Begin with a small house');
  await press(anna, 'Build on my plot');
  await confirm(anna, /^Build this house on your plot/, 'Build');
  await waitForMessage(anna, 'Your house opens in');
  await expect.poll(() => itemAt(anna, '13,30')).toBe('house3d');

  // All plots of a house open its card.
  await select(anna, 12, 29);
  await anna.locator('#ctile').getByRole('button', { name: 'Turn' }).click();
  await waitForMessage(anna, 'Turned');
  await press(anna, 'Move');
  const { x, y } = await positionOf(anna, { x: 9, y: 29 });
  await anna.touchscreen.tap(x, y);
  await waitForMessage(anna, 'Moved');
  await expect.poll(() => itemAt(anna, '10,30')).toBe('house3d');

  // Phones show the map during the move, and the card after a tap on the house.
  await select(anna, 9, 29);
  await press(anna, 'Rebuild in 3D');
  await press(anna, 'Garden');
  const drawing = await anna.locator('.hbuilder section > canvas').boundingBox();
  if (!drawing) throw new Error('Nothing to draw on');
  await anna.touchscreen.tap(drawing.x + drawing.width / 2, drawing.y + drawing.height / 2 + 60);
  await press(anna, 'Build on my plot');
  // 150 coins for a tree, plus the fee for rebuilding.
  await confirm(anna, /for 1,150 ¢/, 'Build');
  await waitForMessage(anna, 'Your house is built!');

  // The panel closes to show the house.
  await anna.locator('.menuopen').waitFor({ state: 'detached' });
  await select(anna, 9, 29);
  await press(anna, /^Sell building/);
  await pressExactly(anna, 'Sell');
  await waitForMessage(anna, 'Sold for');
  await expect.poll(() => itemAt(anna, '9,29')).toBeNull();
});
