import { expect, test } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test('the frame of the plot that a newcomer has chosen lies over those of the free ones', async () => {
  const { ZEZO, zezoLoad } = await openCity();
  const { ON_THE_GROUND } = await import('../../../map/frame/layers.ts');
  const { install } = await import('./first-land.ts');
  install();
  await zezoLoad();
  ZEZO.sel = { x: 10, y: 10 };
  const frames: unknown[] = [];
  const surface = new Proxy({} as CanvasRenderingContext2D, {
    get: (own, key) => () => key === 'stroke' && frames.push(own.strokeStyle),
  });
  ON_THE_GROUND.marks(surface, { seconds: 0 } as never);
  expect(frames).toContain('#6ee79a');
  expect(frames.at(-1)).toBe('rgba(255,205,66,0.75)');
});
