import { expect, test } from 'vitest';
import { filter } from './filters.ts';
import { NO_FILTERS } from './scene.ts';

/** The results of CSS filters for an orange. */
test.each([
  ['nothing', {}, [200, 100, 50]],
  ['light', { light: 150 }, [255, 150, 75]],
  ['contrast', { contrast: 50 }, [164, 114, 89]],
  ['no colour', { colour: 0 }, [118, 118, 118]],
  ['warm', { warm: 100 }, [165, 147, 114]],
  ['grey', { grey: 100 }, [118, 118, 118]],
  ['light that is cut off before the contrast', { light: 180, contrast: 40 }, [178, 148, 112]],
])('filters photos by %s', (_, filters, expected) => {
  const pixels = Uint8ClampedArray.from([200, 100, 50, 77]);
  filter(pixels, { ...NO_FILTERS, ...filters });
  const [red = 0, green = 0, blue = 0, opacity] = pixels;
  for (const [index, value] of [red, green, blue].entries())
    expect(Math.abs(value - Number(expected[index]))).toBeLessThanOrEqual(1);
  expect(opacity).toBe(77);
});
