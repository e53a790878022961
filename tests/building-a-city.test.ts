import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { MyZezoCity } from '../records/worlds/my-zezo/city.ts';
import { openGame } from './game.ts';
import { tokenOf, waitForMessage } from './player.ts';

const game = openGame();
const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

/** Screen position of a tile. */
async function positionOf(page: Page, x: number, y: number) {
  const box = await page.locator('#ccv').boundingBox();
  const at = await page.evaluate(([u, v]) => __zezoApi?.onCanvas(u, v), [600 + x, 600 + y] as const);
  return { x: (box?.x ?? 0) + (at?.x ?? 0), y: (box?.y ?? 0) + (at?.y ?? 0) };
}

async function tap(page: Page, x: number, y: number) {
  const place = await positionOf(page, x, y);
  await page.touchscreen.tap(place.x, place.y);
}

/** A swipe so fast that the browser only reports two points. */
async function flick(page: Page, from: [number, number], to: [number, number]) {
  const touch = await page.context().newCDPSession(page);
  const [start, end] = [await positionOf(page, ...from), await positionOf(page, ...to)];
  const middle = { x: (start.x + end.x) / 2, y: (start.y + end.y) / 2 };
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [start] });
  for (const point of [middle, end])
    await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [point] });
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

async function fly(page: Page) {
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __mcOpen?.());
  await page.waitForFunction(() => __zezoApi?.zezo().world === 7);
  await page.locator('.v5fly').waitFor({ state: 'detached' });
  await page.locator('#mcbar').getByRole('button', { name: 'Score, tax and land' }).waitFor();
}

test('a city that is built on a phone stays in sync with a second device', async () => {
  const thumb = await game.visit('/', { ...phone, as: '@small_mayor' });
  const token = await tokenOf(thumb);
  const city = () => game.ask<MyZezoCity>('/rest/v1/rpc/empire_mycity_get', {}, token);
  const standing = async () => (await city()).data.c.map(([x, y, code]) => `${code} ${x},${y}`).sort();
  await fly(thumb);
  const tools = thumb.locator('#mcbar');
  // The turn buttons cover the left end of the lowest row.
  const row = (y: number) => flick(thumb, [16, y], [8, y]);
  await flick(thumb, [8, 12], [16, 12]);
  await tools.getByRole('button', { name: 'Put homes beside it' }).click();
  for (const y of [11, 13]) await row(y);
  await tools.getByRole('button', { name: 'Trees beside homes' }).click();
  for (const y of [10, 14]) await row(y);
  await tools.getByRole('button', { name: 'People need work' }).click();
  await tap(thumb, 7, 12);
  await tools.getByRole('button', { name: 'Children need a school' }).click();
  await tap(thumb, 17, 12);
  await waitForMessage(thumb, 'Zezo Score 100 reached: +200 ¢');
  const rows = Array.from({ length: 9 }, (_, index) => index + 8).flatMap((x) => [
    `road ${x},12`,
    ...[11, 13].map((y) => `ck_cottage ${x},${y}`),
    ...[10, 14].map((y) => `tree ${x},${y}`),
  ]);
  await expect.poll(standing).toEqual(['bakery 7,12', 'school 17,12', ...rows].sort());

  // The same player tears down the bakery on a computer, while the phone is offline.
  const record = await thumb.evaluate(() => localStorage['korl-auth']);
  const computer = await game.visit('/');
  await computer.evaluate((player) => {
    localStorage['korl-auth'] = player;
  }, record);
  await computer.reload();
  await fly(computer);
  await game.withoutNetwork(thumb, async () => {
    await tap(thumb, 7, 11);
    await tools.getByText('not saved yet').waitFor();
    await computer.keyboard.press('x');
    const bakery = await positionOf(computer, 7, 12);
    // The front cottage's roof hides the lower half of the bakery.
    await computer.mouse.click(bakery.x, bakery.y - 14);
    await expect.poll(async () => (await standing())[0]).toBe(`ck_cottage 10,11`);
    // Ctrl+Z in a dialog over the map must not undo the demolition.
    await computer.evaluate(() => document.body.appendChild(document.createElement('dialog')).showModal());
    await computer.keyboard.press('Control+z');
    await computer.evaluate(() => document.querySelector('dialog:modal')?.remove());
  });
  const after = ['school 17,11', 'school 17,12', 'school 7,11', ...rows].sort();
  await expect.poll(async () => (await standing()).includes('school 7,11')).toBe(true);

  // The page closes right after a tap. On the next visit, it must not restore demolished buildings.
  await tap(thumb, 17, 11);
  await thumb.goto('about:blank');
  await expect.poll(standing).toEqual(after);
  await computer.reload();
  await fly(computer);
  await computer.keyboard.press('x');
  const school = await positionOf(computer, 17, 11);
  await computer.mouse.click(school.x, school.y);
  await expect.poll(standing).toEqual(after.filter((one) => one !== 'school 17,11'));
  await thumb.goBack();
  await fly(thumb);
  expect(await standing()).toEqual(after.filter((one) => one !== 'school 17,11'));
});
