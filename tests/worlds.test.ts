import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { city } from './on-the-map.ts';
import { openWithInternals } from './open-internals.ts';

declare const internals: typeof import('./internals.ts');

/** Players who join have already earned rent, which unlocks the quick ways to other maps. */
const game = openGame({}, async (call) => {
  await call.all`create function settle() returns trigger language plpgsql as
    $$ begin new.earned := 1000; return new; end $$`;
  await call.all`create trigger settled before insert on players for each row execute function settle()`;
});

test('one record and one drawing add a world, which the airport and all maps lead to', async () => {
  const page = await game.visit('/app/', { as: '@pilot', drawsMap: true });
  await openWithInternals(page);
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  expect(await page.evaluate(() => ['airport', 'island'].some((key) => __zezoApi?.hasScreen(key)))).toBe(
    await page.evaluate(() => internals.MAPS.size > 1),
  );
  await page.evaluate(() => {
    internals.addWorld({
      number: 12,
      icon: '🌋',
      name: 'Ash Peak',
      about: 'A mountain that smokes.',
      quick: { label: 'Volcano', title: 'Fly to the volcano' },
      flight: 'Flying to Ash Peak…',
      panel: 'ash',
      zoom: { narrow: 1, wide: 1 },
      look: { x: 905, y: 905 },
      edges: { x: 900, y: 900, across: 10, down: 10 },
      cellAt: (x, y) => ({ x: x - 900, y: y - 900 }),
    });
    internals.WORLDS.set(12, {
      map(surface, { left, top, right, bottom }) {
        surface.fillStyle = '#f00';
        surface.fillRect(left, top, right - left, bottom - top);
      },
    });
    __zezoApi?.select(8, 60);
    globalThis.__zezoHint?.();
  });
  const tip = page.locator('.cmapw .chint');
  await tip.waitFor();
  const bar = page.locator('.v5wbar');
  const isThere = () => page.waitForFunction(() => __zezoApi?.zezo().world === 12);
  const isHome = () => page.waitForFunction(() => __zezoApi?.zezo().world === 0);

  await page.locator('#ctile').getByRole('button', { name: 'Visit Ash Peak' }).click();
  await isThere();
  expect(await tip.count(), 'a tip on the main city').toBe(0);
  await bar.getByText('Ash Peak').waitFor();
  await page.getByText('You are in').waitFor();
  const colour = () => {
    internals.zezoDraw();
    const canvas = document.querySelector<HTMLCanvasElement>('#ccv');
    return [
      ...(canvas?.getContext('2d')?.getImageData(canvas.width / 2, canvas.height / 2, 1, 1).data ?? []),
    ];
  };
  await expect.poll(() => page.evaluate(colour)).toEqual([255, 0, 0, 255]);

  await page.locator('.v5fly').waitFor({ state: 'detached' });
  await bar.getByRole('button', { name: 'Korl Zezo' }).click();
  await isHome();
  expect(await bar.count()).toBe(0);

  await page.locator('.v5fly').waitFor({ state: 'detached' });
  await page.getByTitle('Fly to the volcano').click();
  await isThere();
  await page.locator('.v5fly').waitFor({ state: 'detached' });
  await page.getByRole('button', { name: 'Other maps' }).click();
  const list = page.locator('#cmapsdd');
  expect(await list.getByRole('button', { name: 'Ash Peak' }).innerText()).toContain('you are here');
  await page.keyboard.press('Escape');
  await list.waitFor({ state: 'hidden' });
  await bar.getByRole('button', { name: 'Maps' }).click();
  await list.getByRole('button', { name: 'Korl Zezo' }).click();
  await isHome();

  // Buttons in a smaller map's drawer are on the map itself in the main city, even right after one of them was used.
  await page.setViewportSize({ width: 900, height: 700 });
  await page.evaluate(() => __zezoApi?.world(12));
  await isThere();
  await page.locator('.v5fly').waitFor({ state: 'detached' });
  await page.getByRole('button', { name: 'More on the map' }).click();
  await page.locator('.cdrawer').getByRole('button', { name: 'Downtown' }).click();
  await isHome();
  await page.locator('#ctools').getByRole('button', { name: 'My empire' }).waitFor({ timeout: 5000 });
});

/** Permanent buildings: the middle of their ground, and how far above it to tap, in pixels. */
const BUILDINGS = [
  [0, [51, 59], -70, 'South Side: land 10% cheaper.'],
  [1, [121, 119], 50, 'Resort'],
  [1, [125, 125], 10, 'Play, swim and relax'],
  [2, [218, 216], 30, 'Animals, machines and truck orders'],
  [2, [213, 211], 25, 'Two Chairs'],
  [4, [344, 318], 90, 'Builder Centre'],
  [5, [522.5, 520.5], 70, 'Mountain hotel'],
  [6, [522.5, 515.5], 150, 'Neon tower'],
] as const;

test('on every map, a tap on a name or a roof selects the building, not the ground behind it', async () => {
  const page = await game.visit('/', { drawsMap: true });
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  const canvas = page.locator('#ccv');
  for (const [world, plot, up, card] of BUILDINGS) {
    await page.evaluate((number) => __zezoApi?.world(number), world);
    await page.waitForFunction((number) => __zezoApi?.zezo().world === number, world);
    await page.locator('.v5fly').waitFor({ state: 'detached' });
    const { width, height } = (await canvas.boundingBox()) ?? { width: 0, height: 0 };
    const middle = { x: width / 2, y: height / 2 };
    const cam = { x: middle.x - (plot[0] - plot[1]) * 32, y: middle.y - (plot[0] + plot[1]) * 16 };
    await page.evaluate((view) => Object.assign(__zezoApi?.zezo() ?? {}, view), { zoom: 1, cam });
    // Its picture may still be loading.
    const tapped = async () => {
      await canvas.click({ position: { x: middle.x, y: middle.y - up } });
      const texts = await page.locator('#ctile, .cbody, #toasttxt').allInnerTexts();
      return texts.join();
    };
    await expect.poll(tapped, { message: card }).toContain(card);
    await canvas.hover({ position: { x: middle.x + 1, y: middle.y - up } });
    expect(await canvas.evaluate(({ style }) => style.cursor), card).toBe('pointer');
  }
  // Moves the selection by keyboard from a street in the middle. It skips the gaps between lots.
  const street = { x: 515, y: 515 };
  const { width, height } = (await canvas.boundingBox()) ?? { width: 0, height: 0 };
  const cam = { x: width / 2, y: height / 2 - (street.x + street.y) * 16 };
  await page.evaluate((view) => Object.assign(__zezoApi?.zezo() ?? {}, view), { sel: null, cam });
  await canvas.focus();
  for (const key of [...Array(5).fill('ArrowRight'), 'Enter']) await page.keyboard.press(key);
  expect((await city(page)).sel).toEqual({ ...street, x: street.x + 6 });
});

test('on phones, the drawer follows the current map, and other maps have a bar with the way home', async () => {
  const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };
  const page = await game.visit('/', { ...phone, as: '@walker' });
  const drawer = page.locator('.cdrawer');
  const layers = drawer.getByRole('button', { name: /^Layers/ });
  const fly = async (world: number) => {
    await page.evaluate((number) => __zezoApi?.world(number), world);
    await page.waitForFunction((number) => __zezoApi?.zezo().world === number, world);
    await page.locator('.v5fly').waitFor({ state: 'detached' });
  };
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.getByRole('button', { name: 'More on the map' }).tap();
  await layers.waitFor();

  // The drawer is open during the flight.
  await fly(4);
  await layers.waitFor({ state: 'hidden' });
  await fly(0);
  await layers.waitFor();
  await page.keyboard.press('Escape');
  expect(await page.locator('.v5wbar').count()).toBe(0);

  await fly(4);
  const bar = page.getByRole('navigation', { name: 'Maps' });
  await bar.getByRole('button', { name: 'Maps' }).waitFor();
  await bar.getByRole('button', { name: 'Korl Zezo' }).tap();
  await page.waitForFunction(() => __zezoApi?.zezo().world === 0);
});
