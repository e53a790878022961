import { expect, test } from 'vitest';
import type { CatalogItem } from '../../../records/city.ts';
import { ZEZO } from '../state.ts';
import { plot } from '../sync/city-for-tests.ts';
import { bigAnchor } from './large-buildings.ts';

test('finds a large building from each of its plots', () => {
  ZEZO.byCode = { mall: { size: 2 } as CatalogItem, cityhall: { size: 3 } as CatalogItem };
  ZEZO.map = { '3,3': plot(3, 3, 'cityhall'), '5,3': plot(5, 3, 'mall'), '6,3': plot(6, 3, 'tent') };
  const rows = [0, 1, 2, 3].map((y) =>
    [0, 1, 2, 3, 4, 5, 6].map((x) => bigAnchor({ x, y })?.item?.[0] ?? '.').join(''),
  );
  expect(rows).toEqual(['.......', '.ccc...', '.cccmm.', '.cccmm.']);
});
