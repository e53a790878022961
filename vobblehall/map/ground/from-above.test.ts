import { expect, test } from 'vitest';
import { RIVER_Y } from '../../../records/plots.ts';
import type { Surface } from '../shapes/paint.ts';
import { ZEZO } from '../state.ts';
import { plot } from '../sync/city-for-tests.ts';
import { drawFromAbove } from './from-above.ts';

type Box = [left: number, top: number, width: number, height: number];

/** Records all filled boxes, in plots, and finds the topmost colour at a place. */
function recorder() {
  const filled: { box: Box; colour: unknown }[] = [];
  let path: Box[] = [];
  const recorder: Record<string, unknown> = {
    beginPath: () => (path = []),
    rect: (...box: Box) => path.push(box),
    fill: () => filled.push(...path.map((box) => ({ box, colour: recorder.fillStyle }))),
  };
  const other: unknown = new Proxy(() => other, { get: () => other });
  const surface = new Proxy(recorder, {
    get: (_, name: string) => recorder[name] ?? other,
  }) as unknown as Surface;
  const colourAt = (x: number, y: number) =>
    filled.findLast(({ box: [left, top, w, h] }) => x > left && x < left + w && y > top && y < top + h)
      ?.colour;
  return { surface, colourAt };
}

test("players' streets are visible from above, and bridges don't cover the river", () => {
  ZEZO.map = { '20,20': plot(20, 20, 'road'), '21,20': plot(21, 20, 'road') };
  const { surface, colourAt } = recorder();
  drawFromAbove(surface);
  const street = colourAt(39.4, 20.4);
  expect(street).toBeDefined();
  expect(colourAt(20.4, 20.4)).toBe(street);
  expect(colourAt(39.6, RIVER_Y + 0.05)).toBe(street);
  expect(colourAt(39.95, RIVER_Y + 0.4)).not.toBe(street);
});
