import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { buildAtOnce } from '../backend/testing/land.ts';
import { openGame } from './game.ts';
import { positionOf } from './on-the-map.ts';
import { stableBox, tokenOf, waitForMessage } from './player.ts';

/**
 * Players who join own a shop, two empty plots beside the street, and coins for building. Cleo has slightly too few.
 */
const game = openGame({}, async (call) => {
  await call.all`delete from plots where x between 40 and 46 and y between 40 and 46`;
  await call.all`create function settle() returns trigger language plpgsql as $$
    declare present int := case new.handle when '@Cleo' then 2000 else 40000 end;
    begin
      insert into plots (x, y, owner, land, paid, item, rent_from)
        select column1, 40 + ascii(substr(new.handle, 2)) - ascii('A'),
          new.id, 9000, 2000, column2, case when column2 is not null then now() end
        from (values (40, null), (41, null), (42, 'lemonade')) settled;
      update players set balance = balance + present where id = new.id;
      insert into ledger (player, at, kind, delta) values (new.id, now(), 'present', present);
      return new;
    end $$`;
  await buildAtOnce(call);
  await call.all`create trigger settle after insert on players for each row execute function settle()`;
});

const phone = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true };

async function open(page: Page, x: number, y = 40) {
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate((at) => __zezoApi?.select(...at), [x, y] as const);
}

function press(page: Page, name: string | RegExp) {
  return page.getByRole('button', { name, exact: true }).click();
}

type Cell = [column: number, row: number];

/** Draws with one finger through the middle of these cells. */
function draw(page: Page, ...cells: Cell[]) {
  return moveFinger(page, cells);
}

/** The finger first rests on the first cell for some milliseconds. */
async function moveFinger(page: Page, cells: Cell[], rest = 0) {
  const board = await stableBox(page.locator('.cplan'));
  const finger = await page.context().newCDPSession(page);
  const at = ([column, row]: Cell) => ({
    x: board.x + ((column + 0.5) / 8) * board.width,
    y: board.y + ((row + 0.5) / 8) * board.height,
  });
  for (const [index, cell] of cells.entries()) {
    await finger.send('Input.dispatchTouchEvent', {
      type: index ? 'touchMove' : 'touchStart',
      touchPoints: [at(cell)],
    });
    if (rest && !index) await page.waitForTimeout(rest);
  }
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

async function coinsOf(page: Page) {
  return page.evaluate(() => __zezoApi?.zezo().me?.balance);
}

test('a house drawn by touch is visible to others, moved, redrawn and sold', async () => {
  const anna = await game.visit('/', { as: '@Anna', ...phone });
  await open(anna, 40);
  const coins = (await coinsOf(anna)) ?? 0;
  await anna.evaluate(() => __zezoApi?.panel('build'));
  await anna.getByRole('button', { name: 'Design your own house' }).click();
  const designer = anna.getByRole('dialog', { name: 'Design your house' });
  await designer.getByRole('button', { name: 'Build my house · 11,800 ¢' }).waitFor();

  await draw(anna, [0, 0], [7, 0], [7, 5]);
  await designer.getByText('25 × 1 floor').waitFor();
  expect(await designer.evaluate((box) => box.scrollTop)).toBe(0);
  await press(anna, 'Pool');
  await draw(anna, [0, 0]);
  await designer.getByRole('button', { name: 'Close' }).click();
  await press(anna, 'Keep drawing');
  await press(anna, /^Build my house/);
  await anna.getByText('Your house opens in 4m. Comfort +2.88%').waitFor();
  const [built] = [5_000 + 24 * 400 + 5 * 300 + 16 * 50];
  await expect.poll(() => coinsOf(anna)).toBe(coins - built);
  await expect.poll(() => anna.locator('#ctile').isVisible()).toBe(true);

  const ben = await game.visit('/', { as: '@Ben' });
  await open(ben, 40);
  await ben.getByText('Designed by @Anna.').waitFor();
  const drawn = await ben.evaluate(() => __zezoApi?.zezo().map['40,40']?.design?.g);
  expect(drawn?.slice(0, 16)).toBe('prrrrrrr.......r');

  await press(anna, 'Move');
  await expect.poll(() => anna.locator('#cpanel').evaluate((panel) => panel.scrollTop)).toBe(0);
  const { x, y } = await positionOf(anna, { x: 41, y: 40 });
  await anna.touchscreen.tap(x, y);
  await waitForMessage(anna, 'Moved');
  await open(anna, 41);
  await press(anna, 'Redesign house');
  const build = designer.getByRole('button', { name: /^Build my house/ });
  // The drawing equals the existing house, so there is nothing to pay for.
  expect(await build.isDisabled()).toBe(true);
  await press(anna, 'Erase');
  await draw(anna, [0, 0], [7, 0], [7, 5]);
  await draw(anna, [2, 2], [5, 2], [5, 4], [2, 4], [2, 3], [4, 3]);
  await designer.getByText('Your house needs at least 4 rooms').waitFor();
  expect(await build.isDisabled()).toBe(true);
  await press(anna, 'Room');
  await draw(anna, [0, 0]);
  await draw(anna, [0, 0], [3, 0]);
  await press(anna, '3');
  await designer.getByText('4 × 3 floors').waitFor();
  await press(anna, /^Build my house/);
  const worth = 5_000 + 4 * 3 * 400 + 4 * 300 + 16 * 50;
  const question = anna.getByRole('dialog', { name: 'Build a smaller house?' });
  await question.getByText(`worth ${(built - worth).toLocaleString('en')} ¢ less`).waitFor();
  await question.getByRole('button', { name: 'Build' }).click();
  await waitForMessage(anna, 'Your house is built! Comfort +1.44%');
  await expect.poll(() => coinsOf(anna)).toBe(coins - built - 1_000);

  await press(anna, /Sell building \(\+/);
  await press(anna, 'Sell');
  await waitForMessage(anna, 'Sold for');
  await expect.poll(() => coinsOf(anna)).toBe(coins - built - 1_000 + 0.6 * worth);
});

test('on a small phone, a finger that moves up scrolls the window instead of painting, even after a short rest', async () => {
  const viewport = { width: 360, height: 600 };
  const finn = await game.visit('/', { as: '@Finn', ...phone, viewport });
  await open(finn, 40, 45);
  await press(finn, 'Simple house');
  await finn.locator('.cplan').waitFor();
  const drawn = () =>
    finn.locator('.cplan button').evaluateAll((cells) => cells.map((cell) => cell.ariaLabel));
  const before = await drawn();
  const scrolled = () => finn.locator('.chouse').evaluate((box) => box.scrollTop);
  for (const rest of [0, 200]) {
    await finn.locator('.chouse').evaluate((box) => box.scrollTo(0, 0));
    const up = [7, 6, 5, 4, 3].map((row): Cell => [4, row]);
    await moveFinger(finn, up, rest);
    await expect.poll(scrolled).toBeGreaterThan(0);
    expect(await drawn()).toEqual(before);
  }
});

test('a drawing survives a reload, and a trip to collect the missing coins', async () => {
  const cleo = await game.visit('/', { as: '@Cleo', ...phone });
  await open(cleo, 40, 42);
  await press(cleo, 'Simple house');
  const designer = cleo.getByRole('dialog', { name: 'Design your house' });
  await draw(cleo, [0, 0]);
  await designer.getByText('13 × 1 floor').waitFor();
  // Phones may discard pages in the background.
  await cleo.reload();
  await open(cleo, 40, 42);
  await press(cleo, 'Simple house');
  await designer.getByText('13 × 1 floor').waitFor();
  await press(cleo, '3');
  // The price only matters once the player presses the button.
  expect(await designer.getByText('Not enough coins').count()).toBe(0);
  await designer.getByRole('button', { name: /^Build my house/ }).click({ force: true });
  await waitForMessage(cleo, 'Not enough coins');
  await press(cleo, '1');
  await press(cleo, /^Build my house/);
  await press(cleo, 'Collect all');
  await press(cleo, 'Great');
  await press(cleo, /^Build my house/);
  await cleo.getByText('Your house opens in').waitFor();
});

test("a new house isn't taken for another device's, even if the response is late", async () => {
  const dora = await game.visit('/', { as: '@Dora' });
  await dora.route('**/rpc/empire_build_custom', async (route) => {
    const response = await route.fetch();
    await dora.waitForTimeout(2000);
    await route.fulfill({ response });
  });
  await open(dora, 40, 43);
  await press(dora, 'Simple house');
  await press(dora, /^Build my house/);
  await dora.getByText('Your house opens in').waitFor();
  await dora.getByRole('dialog', { name: 'Design your house' }).waitFor({ state: 'detached' });
});

test("a house whose response was lost can be redrawn as the player's own", async () => {
  const emil = await game.visit('/', { as: '@Emil' });
  await open(emil, 40, 44);
  await press(emil, 'Simple house');
  const build = '**/rpc/empire_build_custom';
  await emil.route(build, async (route) => {
    await route.fetch();
    await route.abort();
  });
  // The page would repeat the request for a while if it were online.
  await emil.evaluate(() => void Object.defineProperty(navigator, 'onLine', { value: false }));
  await press(emil, /^Build my house/);
  await waitForMessage(emil, 'No connection');
  await emil.unroute(build);
  await emil.waitForFunction(() => __zezoApi?.zezo().map['40,44']?.item);
  await press(emil, '2');
  await press(emil, /^Build my house/);
  await waitForMessage(emil, 'Your house is built!');
});

test('a drawing is gone once it was built or discarded, or its house was sold', async () => {
  const anna = await game.visit('/', { as: '@Anna' });
  const token = await tokenOf(anna);
  const designer = anna.getByRole('dialog', { name: 'Design your house' });
  const at = { p_x: 40, p_y: 40 };
  const p_design = { g: `rrrr${'.'.repeat(60)}`, f: 1, w: '#ffffff', r: '#3b4252' };
  const build = (f: number) =>
    game.ask('/rest/v1/rpc/empire_build_custom', { ...at, p_design: { ...p_design, f } }, token);
  const draw = async (floors: string, before: string, opener = 'Redesign house') => {
    await anna.reload();
    await open(anna, 40);
    await press(anna, opener);
    await designer.getByText(before).waitFor();
    await press(anna, floors);
  };
  await build(1);
  await draw('2', '4 × 1 floor');
  // The page closes before the response arrives.
  await build(2);
  await draw('3', '4 × 2 floors');
  await press(anna, /^Build my house/);
  await waitForMessage(anna, 'Your house is built!');
  await draw('1', '4 × 3 floors');
  await designer.getByRole('button', { name: 'Close' }).click();
  await press(anna, 'Throw away');
  await designer.waitFor({ state: 'detached' });
  await draw('1', '4 × 3 floors');

  await game.ask('/rest/v1/rpc/empire_sell_building', at, token);
  await draw('2', '4 × 1 floor', 'Simple house');
  await press(anna, /^Build my house/);
  await anna.getByText('Your house opens in').waitFor();
});
