import sharp from 'sharp';
import { expect, test } from 'vitest';
import { pictureIn } from './kinds.ts';

const blank = (alpha: number) =>
  sharp({ create: { width: 40, height: 30, channels: 4, background: { r: 200, g: 40, b: 50, alpha } } });

test.each([
  ['image/png', () => blank(1).png()],
  ['image/jpeg', () => blank(1).jpeg()],
  ['image/jpeg', () => blank(1).jpeg({ progressive: true }).withMetadata({ orientation: 6 })],
  ['image/webp', () => blank(1).webp()],
  ['image/webp', () => blank(1).webp({ lossless: true })],
  ['image/webp', () => blank(0.5).webp()],
])('reads the size of %s, unless it is truncated', async (type, draw) => {
  const file = await draw().toBuffer();
  expect(pictureIn(file)).toEqual({ type, width: 40, height: 30 });
  expect(pictureIn(file.subarray(0, 18))).toBeUndefined();
});
