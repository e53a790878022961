import { expect, test } from 'vitest';
import { openGame } from './game.ts';

const game = openGame();
// Small and at rest, as browsers for tests work out every pixel by themselves.
const small = { viewport: { width: 360, height: 560 }, reducedMotion: 'reduce' } as const;

test("a guest walks around a neighbour's house, looks below its roof, and is back on the map", async () => {
  const page = await game.visit('/', small);
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  await page.evaluate(() => __zezoApi?.world(4));
  await page.locator('#cpanel').getByRole('button', { name: 'Look inside' }).nth(2).dispatchEvent('click');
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
  await visit.getByRole('button', { name: 'Next house' }).click();
  await visit.getByText('Lot 19').waitFor();
  // The phone's back button.
  expect(await page.evaluate(() => __zezoApi?.back())).toBe(true);
  await visit.waitFor({ state: 'detached' });
});
