import { expect, test, vi } from 'vitest';
import { ZEZO } from '../../map/state.ts';
import { onCanvas, zoomAt } from '../../map/view/camera.ts';
import { keepSelVisible, resetShownPlot } from './selected-plot.ts';

function show() {
  resetShownPlot();
  keepSelVisible(true);
}

test.each([
  ['is tapped twice', show],
  ['was tapped just before the map came nearer', () => zoomAt(180, 370, 1.5)],
])('a plot that %s still lies beside the sheet', (_, meanwhile) => {
  vi.stubGlobal('document', { getElementById: () => ({ clientWidth: 360, clientHeight: 740 }) });
  const frames: FrameRequestCallback[] = [];
  vi.stubGlobal('requestAnimationFrame', (step: FrameRequestCallback) => frames.push(step));
  Object.assign(ZEZO, { cam: { x: 180, y: 500 }, zoom: 1, sel: { x: 0, y: 0 } });
  show();
  meanwhile();
  for (const step of frames) step(performance.now() + 5000);
  expect(onCanvas(0, 0)).toEqual({ x: 180, y: 370 });
});
