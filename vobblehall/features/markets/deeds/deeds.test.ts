import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test('a frame has the deeds read, and never draws another one by itself', async () => {
  const { calls, drawn } = await openCity({ answers: { empire_deeds: { kinds: [], lots: [] } } });
  vi.stubGlobal('ImageData', Object);
  const { UPRIGHT } = await import('../../../map/frame/layers.ts');
  const { DEED } = await import('./deed-state.ts');
  (await import('./deeds.ts')).install();
  UPRIGHT.dOver({} as CanvasRenderingContext2D, { zoom: 0 } as never);
  await vi.waitFor(() => expect(DEED.d).toBeTruthy());
  expect(calls).toEqual(['empire_deeds']);
  expect(drawn).toEqual([]);
});
