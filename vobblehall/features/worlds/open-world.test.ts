import { expect, test, vi } from 'vitest';
import { toast } from '../../core/message.ts';
import { WORLDS } from '../../map/frame/layers.ts';
import type { View } from '../../map/view/view.ts';
import { KORL_ZEZO, MAPS } from '../../map/worlds.ts';
import { openWorld } from './open-world.ts';

test('a map that failed to load during the flight loads once there is a connection', async () => {
  vi.useFakeTimers();
  toast.wrap('test', () => () => {});
  let isOffline = true;
  const map = vi.fn();
  const load = vi.fn(async () => {
    if (isOffline) throw new TypeError('Failed to fetch');
    return { map };
  });
  openWorld({ ...KORL_ZEZO, number: 9 }, load);
  const frames = async (count: number) => {
    for (let frame = 0; frame < count; frame++) {
      WORLDS.get(9)?.map({ fillRect() {} } as unknown as CanvasRenderingContext2D, {} as View);
      await vi.advanceTimersByTimeAsync(100);
    }
  };
  await MAPS.get(9)?.load?.();
  await frames(50);
  expect(load).toHaveBeenCalledOnce();
  isOffline = false;
  await frames(100);
  expect(load).toHaveBeenCalledTimes(2);
  expect(map).toHaveBeenCalled();
  vi.useRealTimers();
});
