/*
 * Checks which format `encoded` falls back to when a WEBP request returns a PNG.
 */
import { expect, test } from 'vitest';
import { encoded } from './packing.ts';

test.each([
  ['a photo of which a private window changes a little is a JPEG', 252, 'data:image/jpeg'],
  ['a sticker stays see-through', 90, 'data:image/png'],
])('where the browser writes no WEBP, %s', (_, alpha, address) => {
  // Two RGBA pixels: the second one's alpha of 252 counts as opaque, 90 as transparent.
  const data = [20, 90, 200, 255, 0, 0, 0, alpha];
  const picture = {
    getContext: () => ({ getImageData: () => ({ data }) }),
    toDataURL: (type?: string) => (type === 'image/jpeg' ? 'data:image/jpeg' : 'data:image/png'),
  };
  expect(encoded(picture as unknown as HTMLCanvasElement, 0.9)).toBe(address);
});
