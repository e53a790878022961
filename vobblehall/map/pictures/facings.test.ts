import { expect, test } from 'vitest';
import { GR } from '../view/projection.ts';
import { sprDir } from './facings.ts';
import { SPR } from './sprites.ts';

test.each([
  ['its own picture', 'px', 0, [60, 110]],
  ['the other picture in a mirror', 'pz', 0, [140, 90]],
  ['the view turned with the map', 'nz', 1, [60, 110]],
  ['no picture at all', 'nx', 0, undefined],
])('a car is drawn with %s', (_, facing, r, drawn) => {
  const page = {} as CanvasImageSource;
  const car = { x: 0, y: 0, w: 50, h: 30, ax: 40, ay: 20, p: 0 };
  Object.assign(GR, { r, up: true });
  Object.assign(SPR, { ok: true, R: 1, D: [page], m: new Map([['car_px', car]]) });
  let [scale, shift] = [1, 0];
  let edges: number[] | undefined;
  const surface = {
    save() {},
    restore() {},
    translate: (by: number) => (shift += by * scale),
    scale: (by: number) => (scale *= by),
    // Rotated surfaces bypass the cache.
    getTransform: () => ({ a: 1, b: 0.1, c: 0, d: 1 }),
    drawImage(
      _page: object,
      _x: number,
      _y: number,
      _w: number,
      _h: number,
      left: number,
      _top: number,
      width: number,
    ) {
      edges = [left, left + width].map((x) => x * scale + shift);
    },
  } as unknown as CanvasRenderingContext2D;
  expect(sprDir(surface, 'car_', facing, 100, 50)).toBe(drawn !== undefined);
  expect(edges).toEqual(drawn);
});
