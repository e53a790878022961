import { beforeEach, expect, test } from 'vitest';
import type { CatalogItem, PlotTile } from '../../../records/city.ts';
import { IH } from '../shapes/bulk.ts';
import { ZEZO } from '../state.ts';
import { GR } from '../view/projection.ts';
import { isHidden } from './occlusion.ts';

beforeEach(() => {
  IH.set('tower', 100);
  IH.set('hall', 60);
  const tiles: PlotTile[] = [
    { x: 20, y: 20, handle: '@ada', item: 'tower' },
    { x: 42, y: 42, handle: '@ada', item: 'hall' },
  ];
  const hall = { code: 'hall', size: 3 } as CatalogItem;
  const map = Object.fromEntries(tiles.map((tile) => [`${tile.x},${tile.y}`, tile]));
  Object.assign(ZEZO, { map, byCode: { hall } });
});

test.each([
  ['right behind a tower', [19, 19], 0, 0, true],
  ['before it', [21, 21], 0, 0, false],
  ['beside it', [19, 21], 0, 0, false],
  ['so far behind that it is seen over the roof', [15, 15], 0, 0, false],
  ['behind it on the turned map', [21, 21], 0, 2, true],
  ['above its roof', [19, 19], 110, 0, false],
  ['behind a building on three by three plots', [39, 39], 0, 0, true],
  ['above such a building', [39, 39], 60, 0, false],
  ['on its own building', [41, 41], 0, 0, false],
] as const)('%s: hidden or not', (_, [x, y], up, turn, hidden) => {
  Object.assign(GR, { r: turn, up: true });
  expect(isHidden(x, y, up)).toBe(hidden);
});
