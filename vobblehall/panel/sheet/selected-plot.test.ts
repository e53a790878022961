import { expect, test, vi } from 'vitest';
import { ZEZO } from '../../map/state.ts';
import { onCanvas } from '../../map/view/camera.ts';
import { forgetSeen, keepSelVisible } from './selected-plot.ts';

test('a plot that is tapped twice still lies beside the sheet', async () => {
  const map = { left: 0, top: 0, width: 360, height: 740 };
  vi.stubGlobal('innerWidth', map.width);
  vi.stubGlobal('document', { getElementById: () => ({ getBoundingClientRect: () => map }) });
  const frames: FrameRequestCallback[] = [];
  vi.stubGlobal('requestAnimationFrame', (step: FrameRequestCallback) => frames.push(step));
  const sheet = { getAnimations: () => [], getBoundingClientRect: () => ({ ...map, top: 190 }) };
  Object.assign(ZEZO, { cam: { x: 180, y: 500 }, zoom: 1, sel: { x: 0, y: 0 } });
  for (const _ of 'ab') {
    forgetSeen();
    void keepSelVisible(sheet as never, true);
  }
  await vi.waitFor(() => expect(frames).toHaveLength(2));
  for (const step of frames) step(performance.now() + 5000);
  expect(onCanvas(0, 0)).toEqual({ x: 180, y: 107 });
});
