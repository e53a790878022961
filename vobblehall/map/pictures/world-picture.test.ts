import { expect, test } from 'vitest';
import { blitView } from './world-picture.ts';

/** 400 × 200 pixels for 800 × 400 world pixels, starting at (-100, 50). */
const picture = { width: 400, height: 200 } as HTMLCanvasElement;
const worldPicture = { picture, x: -100, y: 50, w: 800, h: 400 };

test.each([
  ['within the picture', [100, 150, 300, 250], [100, 50, 100, 50, 100, 150, 200, 100]],
  ['beyond all its edges', [-900, -900, 900, 900], [0, 0, 400, 200, -100, 50, 800, 400]],
  ['beside it', [700, 0, 900, 400], undefined],
])('a view %s draws only the visible part', (_, [left = 0, top = 0, right = 0, bottom = 0], drawn) => {
  let numbers: number[] | undefined;
  const surface = { drawImage: (_picture: unknown, ...place: number[]) => (numbers = place) };
  blitView(surface as unknown as CanvasRenderingContext2D, worldPicture, { left, top, right, bottom });
  expect(numbers).toEqual(drawn);
});
