import type { Page } from 'playwright-core';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { openCentre, press, pressExactly, waitForMessage, waitForText, write } from './player.ts';

declare const heard: number[];

const game = openGame();
const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

/** Records the time at which each note is scheduled. */
function listen() {
  const { start } = OscillatorNode.prototype;
  Object.assign(window, { heard: [] });
  OscillatorNode.prototype.start = function (at = 0) {
    heard.push(at);
    start.call(this, at);
  };
}

async function save(page: Page, name: string) {
  await press(page, 'Save in My creations');
  const question = page.getByRole('dialog', { name: 'Name:' });
  await question.getByRole('textbox').fill(name);
  await question.getByRole('button', { name: 'Save' }).click();
  await waitForMessage(page, 'Saved in My creations');
}

/** An animation with one colour per frame. */
async function gif(...colours: string[]) {
  const frames = colours.map((background) =>
    sharp({ create: { width: 60, height: 40, channels: 3, background } })
      .png()
      .toBuffer(),
  );
  return sharp(await Promise.all(frames), { join: { animated: true } })
    .gif({ delay: colours.map(() => 100) })
    .toBuffer();
}

test('a tune that is made by touch plays in time from its card, and can be posted', async () => {
  const anna = await game.visit('/', { as: '@Anna', ...phone, before: listen });
  await openCentre(anna);
  await press(anna, 'Music maker');
  await pressExactly(anna, 'Clear');
  await press(anna, 'Save in My creations');
  await waitForMessage(anna, 'Place a few notes first.');
  await anna.getByLabel('E5 1', { exact: true }).tap();
  await anna.getByLabel('A4 6', { exact: true }).tap();
  await pressExactly(anna, 'Play');
  await anna.getByLabel('G4 7', { exact: true }).tap();
  // Notes that are added during playback sound in the same loop.
  const isHeard = () =>
    new Set(heard.slice(2).map((at) => Math.round(1000 * (at - (heard[2] ?? 0))) % 2034)).size > 2;
  await anna.waitForFunction(isHeard);
  await pressExactly(anna, 'Stop');
  const sent = anna.waitForRequest(/empire_cr_save/);
  await save(anna, 'Café #1!');
  expect((await sent).postDataJSON().p_data.mus.g).toEqual([1, 0, 0, 0, 0, 8, 16]);

  await waitForText(anna, /^Music · by \S+ · draft/);
  // A draft keeps its name. Another one is only written on its cover.
  await press(anna, 'Edit');
  await write(anna.getByLabel('Track name'), 'Bar');
  await press(anna, 'Save in My creations');
  await anna.locator('dialog.maker').waitFor({ state: 'detached' });
  await waitForText(anna, 'Café #1!');
  await anna.evaluate(() => heard.splice(0));
  const play = anna.getByRole('button', { name: 'Play', exact: true });
  await play.tap();
  // All notes are scheduled in advance, so a slow page doesn't affect them.
  const due = await anna.evaluate(() => heard);
  const step = 60 / 118 / 4;
  expect(due.map((at) => Math.round((at - Number(due[0])) / step))).toEqual([0, 5, 6, 16, 21, 22]);
  await expect.poll(() => play.getAttribute('aria-pressed')).toBe('false');

  await pressExactly(anna, 'Card');
  const card = anna.getByRole('dialog', { name: 'Showcase card' });
  await card.getByRole('img', { name: 'Café #1!' }).waitFor();
  const saving = anna.waitForEvent('download');
  await press(anna, 'Download PNG');
  expect((await saving).suggestedFilename()).toBe('Caf 1 card.png');
});

test('the file that was chosen last becomes the animation, and its card shows one frame at a time', async () => {
  const ben = await game.visit('/', { as: '@Ben' });
  await openCentre(ben);
  const choosing = ben.waitForEvent('filechooser');
  await press(ben, /^\W*Animation/);
  const file = (buffer: Buffer) => ({ name: 'film.gif', mimeType: 'image/gif', buffer });
  const chooser = await choosing;
  const [long, short] = await Promise.all([
    gif(...Array(30).fill('red'), 'pink'),
    gif('blue', 'lime', 'blue'),
  ]);
  await chooser.setFiles(file(long));
  const chooserAgain = ben.waitForEvent('filechooser');
  await press(ben, 'Choose a video or GIF');
  await (await chooserAgain).setFiles(file(short));
  await waitForText(ben, '3 frames');
  await save(ben, 'Blink');
  const picture = ben.getByRole('img', { name: 'Blink' });
  const size = (image: HTMLImageElement) => [
    image.naturalWidth,
    image.naturalHeight,
    image.clientWidth / image.clientHeight,
  ];
  await expect.poll(() => picture.evaluate(size)).toEqual([576, 192, 1]);
});
