import type { Page } from 'playwright-core';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import type { CreationRecord, OwnWorks } from '../records/creations/creation.ts';
import { openGame } from './game.ts';
import { city } from './on-the-map.ts';
import {
  openCentre,
  press,
  pressExactly,
  stableBox,
  tokenOf,
  waitForMessage,
  waitForText,
} from './player.ts';

const game = openGame();
const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };
const LEFT = 'This is what you made last time. It is not saved yet.';

async function save(page: Page, name: string) {
  await press(page, 'Save in My creations');
  const question = page.getByRole('dialog', { name: 'Name of your art:' });
  await question.getByRole('textbox').fill(name);
  await question.getByRole('button', { name: 'Save' }).click();
}

const canvasOf = (page: Page) => page.locator('.painting > section > canvas');

/** The colour at a place of the picture, with coordinates from 0 to 1. */
function colourAt(page: Page, x: number, y: number) {
  const read = (canvas: HTMLCanvasElement, [across = 0, down = 0]: number[]) => {
    const surface = canvas.getContext('2d');
    return [...(surface?.getImageData(512 * across, 512 * down, 1, 1).data ?? [])].slice(0, 3);
  };
  return canvasOf(page).evaluate<number[], number[], HTMLCanvasElement>(read, [x, y]);
}

/** Simulates fingers at places of the picture. */
async function fingersOn(page: Page) {
  const session = await page.context().newCDPSession(page);
  const box = await stableBox(canvasOf(page));
  expect(box.width).toBe(360);
  return async (type: 'touchStart' | 'touchMove' | 'touchEnd', ...places: [x: number, y: number][]) => {
    const touchPoints = places.map(([x, y], id) => ({
      x: box.x + x * box.width,
      y: box.y + y * box.height,
      id,
    }));
    await session.send('Input.dispatchTouchEvent', { type, touchPoints });
  };
}

const RED = [232, 65, 66];
const WHITE = [255, 255, 255];

test('a drawing survives a page that closes in the middle of a stroke, and a lost connection', async () => {
  const anna = await game.visit('/', { as: '@Anna', ...phone });
  await openCentre(anna);
  await press(anna, 'Draw art');
  await canvasOf(anna).waitFor();
  const touch = await fingersOn(anna);
  await touch('touchStart', [0.2, 0.2]);
  await touch('touchMove', [0.2, 0.5]);
  await touch('touchStart', [0.2, 0.5], [0.7, 0.3]);
  await touch('touchMove', [0.2, 0.8], [0.7, 0.9]);
  await touch('touchMove', [0.2, 0.9], [0.7, 0.5]);
  await expect.poll(() => colourAt(anna, 0.2, 0.7)).toEqual(RED);
  expect(await colourAt(anna, 0.7, 0.5)).toEqual(WHITE);
  expect(await anna.evaluate(() => [window.visualViewport?.scale, window.scrollY])).toEqual([1, 0]);

  await anna.reload();
  await openCentre(anna);
  await press(anna, 'Draw art');
  await waitForMessage(anna, LEFT);
  await expect.poll(() => colourAt(anna, 0.2, 0.7)).toEqual(RED);
  await game.withoutNetwork(anna, async () => {
    await save(anna, 'My first line');
    await waitForMessage(anna, 'No connection');
  });
  await save(anna, 'My first line');
  await waitForMessage(anna, 'Saved in My creations');
  await anna.locator('.painting').getByRole('button', { name: 'Close' }).click();

  await press(anna, 'My creations');
  await press(anna, 'Edit');
  await expect.poll(() => colourAt(anna, 0.2, 0.7).catch(() => [])).toEqual(RED);

  // Another device overwrites the picture with a grey one.
  const token = await tokenOf(anna);
  const { drafts } = await game.ask<OwnWorks>('/rest/v1/rpc/empire_cr_mine', {}, token);
  const p_id = drafts[0]?.id;
  const { data } = await game.ask<CreationRecord>('/rest/v1/rpc/empire_cr_work', { p_id }, token);
  const grey = { create: { width: 512, height: 512, channels: 3, background: '#808080' } } as const;
  const picture = `data:image/png;base64,${(await sharp(grey).png().toBuffer()).toString('base64')}`;
  const work = { p_id, p_kind: 'art', p_name: 'Fog', p_data: data, p_thumb: picture };
  await game.ask('/rest/v1/rpc/empire_cr_save', work, token);
  await expect.poll(() => colourAt(anna, 0.2, 0.7).catch(() => [])).toEqual([128, 128, 128]);
});

test('the AI artist draws, and painting, undo and redo work by keyboard alone', async () => {
  const ben = await game.visit('/', { as: '@Ben' });
  await openCentre(ben);
  await press(ben, 'AI pixel artist');
  await ben.getByRole('textbox', { name: 'Describe your drawing' }).fill('a lemon wearing sunglasses');
  await press(ben, 'Draw it');
  await waitForText(ben, 'I know animals, plants, food');
  await press(ben, 'a red rocket');
  await press(ben, 'Draw it');
  await waitForMessage(ben, 'Done. Fix it up with the brush');
  await ben.getByText('19 of 20 left today').waitFor();
  const drawn = await colourAt(ben, 0.01, 0.01);
  await save(ben, 'Red rocket');
  await waitForMessage(ben, 'Saved in My creations');

  await pressExactly(ben, 'Clear');
  const empty = await colourAt(ben, 0.01, 0.01);
  await canvasOf(ben).focus();
  // Draws from the middle to the upper edge, and along it to the corner.
  for (let step = 0; step < 16; step++) await ben.keyboard.press('ArrowUp');
  await ben.keyboard.press('Enter');
  for (let step = 0; step < 16; step++) await ben.keyboard.press('ArrowLeft');
  await ben.keyboard.press('Enter');
  expect(await colourAt(ben, 0.01, 0.01)).toEqual(RED);
  await ben.keyboard.press('Control+z');
  expect(await colourAt(ben, 0.01, 0.01)).toEqual(empty);
  await ben.keyboard.press('Control+Shift+z');
  expect(await colourAt(ben, 0.01, 0.01)).toEqual(RED);
  await ben.keyboard.press('Control+z');
  await ben.keyboard.press('Control+z');
  expect(await colourAt(ben, 0.01, 0.01)).toEqual(drawn);
  // On the map, the same keys would rotate the city.
  const { cam } = await city(ben);
  await ben.keyboard.press('e');
  expect((await city(ben)).cam).toEqual(cam);
  await ben.keyboard.press('f');
  expect(await ben.getByRole('button', { name: 'Fill' }).getAttribute('aria-pressed')).toBe('true');

  await save(ben, 'Another rocket');
  await ben.locator('.work', { hasText: 'Another rocket' }).waitFor();
  await ben.locator('.work', { hasText: 'Red rocket' }).waitFor();
});
