import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Surface } from '../shapes/paint.ts';
import { ZEZO } from '../state.ts';
import { drawOffScreen } from '../view/screen.ts';
import { drawMoving } from './moving-layer.ts';

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('document', { createElement: newCanvas });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

function newCanvas() {
  const canvas = { width: 800, height: 600, getContext: () => surface };
  const pen = ['save', 'restore', 'resetTransform', 'setTransform', 'clearRect', 'drawImage'];
  const surface = { canvas, ...Object.fromEntries(pen.map((name) => [name, () => {}])) };
  return canvas;
}

/** Moves the map to `x`, and returns the number of the frame whose moving objects are visible. */
function drawFrame(frame: number, x: number, painted = () => {}) {
  const screen = newCanvas().getContext() as unknown as Surface;
  let layer: unknown;
  screen.getTransform = () => ({ a: 1, e: x, f: 0 }) as DOMMatrix;
  screen.drawImage = (picture: unknown) => {
    layer = picture;
  };
  ZEZO.cam = { x, y: 0 };
  const draw = (onto: Surface) => {
    Object.assign(onto.canvas, { frame });
    painted();
  };
  drawMoving(screen, [], [{ x: 0, y: 0, depth: 0, height: 0, draw }]);
  return (layer as { frame: number }).frame;
}

test('keeps animating the streets during tiny pans', () => {
  let painted = 0;
  for (let frame = 0; frame < 60; frame++) {
    painted = drawFrame(frame, frame % 2);
    vi.advanceTimersByTime(16);
  }
  expect(painted).toBeGreaterThan(50);
});

test('paints moving objects over several frames during a pan', () => {
  drawFrame(0, 0);
  const painted = vi.fn();
  for (let frame = 1; frame < 30; frame++) {
    drawFrame(frame, 5 * frame, painted);
    expect(painted).not.toHaveBeenCalled();
    vi.advanceTimersByTime(16);
    painted.mockClear();
  }
});

test('paints all moving objects at once for the canvas that phones shift', () => {
  const target = { canvas: {} as HTMLCanvasElement, width: 800, height: 600 };
  for (const [frame, x] of [1000, 1200, 1400].entries())
    drawOffScreen(target, () => expect(drawFrame(frame, x)).toBe(frame));
});
