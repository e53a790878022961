/*
 * Checks that `isComplete` accepts whole files, with or without trailing bytes, and refuses their
 * first half.
 */
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { isComplete } from './complete-picture.ts';

const noise = () =>
  sharp({
    create: {
      width: 64,
      height: 48,
      channels: 3,
      background: 'red',
      noise: { type: 'gaussian', mean: 128, sigma: 30 },
    },
  });

test.each([
  ['png', () => noise().png()],
  ['jpeg', () => noise().jpeg()],
  ['progressive jpeg', () => noise().jpeg({ progressive: true }).withMetadata({ orientation: 6 })],
  ['webp', () => noise().webp()],
])('tells a complete %s from half of one, even if data follows it', async (_, draw) => {
  const file = new Uint8Array(await draw().toBuffer());
  expect(isComplete(file)).toBe(true);
  expect(isComplete(new Uint8Array([...file, 1, 2, 3]))).toBe(true);
  // `slice` truncates a fractional end, so odd lengths work too. Half a WEBP fails because its
  // header still states the full size.
  expect(isComplete(file.slice(0, file.length / 2))).toBe(false);
});
