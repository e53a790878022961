import { expect, test, vi } from 'vitest';
import { ZEZO } from '../../map/state.ts';
import { onCanvas } from '../../map/view/camera.ts';
import { forgetSeen, keepSelVisible } from './selected-plot.ts';

test('a plot that is tapped twice still lies beside the sheet', () => {
  vi.stubGlobal('document', { getElementById: () => ({ clientWidth: 360, clientHeight: 740 }) });
  const frames: FrameRequestCallback[] = [];
  vi.stubGlobal('requestAnimationFrame', (step: FrameRequestCallback) => frames.push(step));
  Object.assign(ZEZO, { cam: { x: 180, y: 500 }, zoom: 1, sel: { x: 0, y: 0 } });
  for (const _ of 'ab') {
    forgetSeen();
    keepSelVisible(true);
  }
  for (const step of frames) step(performance.now() + 5000);
  expect(onCanvas(0, 0)).toEqual({ x: 180, y: 370 });
});
