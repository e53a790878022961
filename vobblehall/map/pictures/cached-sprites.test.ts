import { afterEach, expect, test, vi } from 'vitest';
import { CUR, DAYENV, inLight } from '../light/light.ts';
import type { Surface } from '../shapes/paint.ts';
import { drawCached, recordPictures } from './cached-sprites.ts';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

/** A canvas in the page. Doesn't record what is drawn. */
function shownSurface() {
  const own: Record<string, unknown> = {
    canvas: { isConnected: true, width: 500, height: 500 },
    getTransform: () => ({ a: 1, b: 0, c: 0, d: 1, e: 0, f: 0 }),
  };
  return new Proxy(own, { get: (target, key: string) => target[key] ?? (() => {}) }) as unknown as Surface;
}

test("icons are lit by day, and never use the map's copy from the night", () => {
  vi.stubGlobal('document', { createElement: () => ({ getContext: shownSurface }) });
  let now = 0;
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  const nights: number[] = [];
  const paint = () => {
    nights.push(CUR.night);
    // New copies wait as long as the last one took.
    now += 10;
  };
  const tree = {};
  const draw = () =>
    drawCached(shownSurface(), tree, { left: 0, top: 0, width: 9, height: 9 }, 50, 50, paint);
  inLight({ ...DAYENV, day: 0, night: 1 }, draw);
  inLight(DAYENV, draw);
  expect(nights).toEqual([1, 0]);
});

test('a building hides what is behind it, but not where its parts were composed', () => {
  vi.stubGlobal('document', { createElement: () => ({ getContext: shownSurface }) });
  const [house, tree] = [{}, {}];
  const box = { left: 0, top: 0, width: 90, height: 90 };
  const hiding: object[] = [];
  const chunk = shownSurface();
  Object.assign(chunk.canvas, { isConnected: false });
  recordPictures(
    ({ of, from, to }) => from < to && hiding.push(of),
    () => drawCached(chunk, house, box, 50, 50, (onto, x, y) => drawCached(onto, tree, box, x, y, () => {})),
  );
  expect(hiding).toEqual([house]);
});
