import { expect, test } from 'vitest';
import type { CatalogItem, PlotTile } from '../../../../../records/city.ts';
import { zoneB } from '../../../../../records/plots.ts';
import { ZEZO } from '../../../../map/state.ts';
import { nearBig } from './near-big.ts';
import { qOf } from './quarters.ts';

test('every ordinary block lies in a quarter, and no other block does', () => {
  expect([40, 20, 24, 29, 30, 33, 56, 57, 59, 60].map(qOf)).toEqual([
    undefined,
    'mkt',
    'mkt',
    'art',
    'fin',
    'grn',
    'art',
    'old',
    'old',
    'grn',
  ]);
  for (let block = 0; block < 90; block++) expect(Boolean(qOf(block))).toBe(zoneB(block) === 'zezo');
});

test('no tree hides a square, a landmark or a large building', () => {
  ZEZO.byCode = { mill: { size: 2 } as CatalogItem, house: { size: 1 } as CatalogItem };
  const plots = [
    [20, 20, 'skyscraper'],
    [29, 29, 'mill'],
    [50, 50, 'house'],
  ] as const;
  ZEZO.map = Object.fromEntries(plots.map(([x, y, item]) => [`${x},${y}`, { x, y, item } as PlotTile]));
  const near = [
    [23, 17],
    [30, 28],
    [27, 27],
    [37, 33],
  ] as const;
  const far = [
    [24, 20],
    [31, 29],
    [26, 28],
    [38, 35],
    [51, 50],
  ] as const;
  expect(near.filter(([x, y]) => !nearBig(x, y))).toEqual([]);
  expect(far.filter(([x, y]) => nearBig(x, y))).toEqual([]);
});
