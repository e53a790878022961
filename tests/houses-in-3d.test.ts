import { expect, test } from 'vitest';
import { LO, lkLot } from '../records/worlds/lakes/layout.ts';
import { openGame } from './game.ts';
import { buyLot } from './player.ts';

const game = openGame();
// Small and without animations, as browsers in tests render in software.
const small = { viewport: { width: 360, height: 560 }, reducedMotion: 'reduce' } as const;

test("a guest walks around a neighbour's house, looks below its roof, and is back on the map", async () => {
  const page = await game.visit('/', small);
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  await page.evaluate(() => __zezoApi?.world(4));
  await page.locator('#cpanel').getByRole('button', { name: 'Visit', exact: true }).first().waitFor();
  const { u0 = 0, v0 = 0 } = lkLot(16) ?? {};
  await page.evaluate(([x, y]) => __zezoApi?.select(x, y), [LO + u0, LO + v0] as const);
  const card = page.locator('#ctile');
  const press = () => card.getByRole('button', { name: '3D view' }).dispatchEvent('click');
  await game.withoutNetwork(page, async () => {
    await press();
    await page.getByText('Check your connection').waitFor();
  });
  await press();
  const visit = page.getByRole('dialog', { name: 'House of' });
  await visit.locator('canvas').waitFor();
  await visit.getByText('Lot 16').waitFor();
  const picture = () => visit.locator('canvas').screenshot();
  const outside = await picture();
  await visit.getByRole('button', { name: 'Roof', pressed: true }).click();
  await visit.getByRole('button', { name: 'Ground' }).click();
  await expect.poll(async () => outside.equals(await picture())).toBe(false);
  // Works like the phone's back button.
  expect(await page.evaluate(() => __zezoApi?.back())).toBe(true);
  await visit.waitFor({ state: 'detached' });

  // Other scripts can show houses, too, once the viewer has loaded.
  const [low, high] = await page.evaluate(() => {
    const viewer = KORL3D?.create(document.body);
    viewer?.set({ w: [[4, 4, 'h']] }, { edit: true });
    const first = viewer?.shot();
    viewer?.tilt(0.5);
    const pictures = [first, viewer?.shot()];
    viewer?.dispose();
    return pictures;
  });
  expect(low).toMatch(/^data:image\/jpeg/);
  expect(high).not.toBe(low);
});

test('one finger draws a room in 3D, and two fingers rotate it without drawing', async () => {
  const anna = await game.visit('/', {
    ...{ as: '@Anna', reducedMotion: 'reduce' },
    ...{ viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true },
  });
  await buyLot(anna);
  const builder = anna.locator('.hbuilder');
  await builder.getByRole('button', { name: 'Room', exact: true }).click();
  await builder.getByRole('button', { name: 'Draw in 3D' }).click();
  await builder.getByRole('button', { name: 'Turn left' }).waitFor();
  const drawing = await builder.locator('section').boundingBox();
  if (!drawing) throw new Error('Nothing to draw on');
  const thumbs = await anna.context().newCDPSession(anna);
  const [x, y] = [drawing.x + drawing.width / 2, drawing.y + drawing.height / 2];
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...places: [number, number][]) =>
    thumbs.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: places.map(([right, down], id) => ({ x: x + right, y: y + down, id })),
    });
  const walls = () => builder.getByText(/To pay/).textContent();

  await touch('touchStart', [0, -40]);
  await touch('touchMove', [0, 0]);
  await touch('touchMove', [0, 40]);
  await touch('touchEnd');
  await expect.poll(walls).toMatch(/[1-9]/);
  const drawn = await walls();
  await touch('touchStart', [-50, 0]);
  await touch('touchStart', [-50, 0], [50, 0]);
  await touch('touchMove', [-20, 20], [80, 20]);
  await touch('touchMove', [10, 40], [110, 40]);
  await touch('touchEnd', [110, 40]);
  await touch('touchMove', [60, 60]);
  await touch('touchEnd');
  expect(await walls()).toBe(drawn);
  await builder.getByRole('button', { name: 'Back to the flat view' }).click();
  await builder.getByRole('button', { name: 'Draw in 3D' }).waitFor();
  await expect.poll(() => builder.locator('section > canvas').count()).toBe(1);
});
