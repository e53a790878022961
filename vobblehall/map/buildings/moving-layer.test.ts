import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Surface } from '../shapes/paint.ts';
import { ZEZO } from '../state.ts';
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

test('the streets stay alive under a finger that trembles', () => {
  const screen = newCanvas().getContext() as unknown as Surface;
  const steps: number[] = [];
  for (let frame = 0; frame < 60; frame++) {
    ZEZO.cam = { x: frame % 2, y: 0 };
    screen.getTransform = () => ({ a: 1, e: frame % 2, f: 0 }) as DOMMatrix;
    let layer: unknown;
    screen.drawImage = (picture: unknown) => {
      layer = picture;
    };
    const draw = (onto: Surface) => Object.assign(onto.canvas, { step: frame });
    drawMoving(screen, [], [{ x: 0, y: 0, depth: 0, height: 0, draw }]);
    steps.push((layer as { step: number }).step);
    vi.advanceTimersByTime(16);
  }
  expect(steps.at(-1)).toBeGreaterThan(50);
});
