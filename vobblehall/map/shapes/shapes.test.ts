import { expect, test } from 'vitest';
import { drawItem } from './items.ts';
import { castShadow, hull } from './shadows.ts';

test('the hull goes once around, without corners that lie on a side', () => {
  const points = [
    [2, 2],
    [0, 0],
    [1, 0],
    [2, 0],
    [1, 1],
    [0, 2],
  ] as const;
  expect(hull([...points])).toEqual([
    [0, 0],
    [2, 0],
    [2, 2],
    [0, 2],
  ]);
});

test("flat objects cast no shadow, and unknown buildings aren't drawn", () => {
  const untouched = new Proxy({}, { get: () => expect.fail('drawn') }) as CanvasRenderingContext2D;
  castShadow(untouched, 0, 0, 0.8, 0, 0.3);
  for (const code of ['', 'constructor', 'ck_tower']) drawItem(untouched, code, 0, 0);
});
