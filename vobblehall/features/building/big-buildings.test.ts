import { expect, test } from 'vitest';
import type { CatalogItem, PlotTile } from '../../../records/city.ts';
import { ZEZO } from '../../map/state.ts';
import { bigAnchor, bigSquare } from './big-buildings.ts';

/** Rows of plots from (0, 0): "." Anna's and empty, "o" Ben's, "x" built, "M" a mall's code, "P" its other plots, "H" and "h" a landmark's. */
function lay(...rows: string[]) {
  ZEZO.byCode = {
    mall: { size: 2 } as CatalogItem,
    campus: { size: 3 } as CatalogItem,
    cityhall: { size: 3 } as CatalogItem,
  };
  ZEZO.map = {};
  const items: Record<string, string> = {
    x: 'tent',
    M: 'mall',
    C: 'campus',
    P: 'big_part',
    H: 'cityhall',
    h: 'ch_part',
  };
  for (const [y, row] of rows.entries())
    for (const [x, sign] of [...row].entries())
      if (sign !== ' ')
        ZEZO.map[`${x},${y}`] = { x, y, handle: sign === 'o' ? '@ben' : '@anna', item: items[sign] ?? null };
}

test.each([
  ['the first way in which it fits', ['...', '...', '...'], 2, { x: 1, y: 1 }],
  ['around what is built', ['...', '..x', 'xxx'], 2, { x: 0, y: 0 }],
  ['nowhere beside a neighbour', ['.o.', '...', '.o.'], 2, null],
  ['on all nine plots', ['...', '...', '...'], 3, { x: 0, y: 0 }],
  ['nowhere when the ninth is missing', ['...', '...', '.. '], 3, null],
])('a big building fits %s', (_, rows, size, corner) => {
  lay(...rows);
  expect(bigSquare(1, 1, size, '@anna')).toEqual(corner);
});

test.each([
  ['its own code', ['PP', 'PM'], 1, 1, '1,1'],
  ['the front of its building', ['PP', 'PM'], 0, 0, '1,1'],
  ['its building and not the next one', ['PPP', 'PPP', 'PPC', 'PM '], 1, 0, '2,2'],
  ['the landmark that it belongs to', ['hhh', 'hhh', 'hhH'], 0, 1, '2,2'],
  ['nothing without a building', ['PP', 'PP'], 0, 0, undefined],
])('a plot leads to %s', (_, rows, x, y, anchor) => {
  lay(...rows);
  const found = bigAnchor(ZEZO.map[`${x},${y}`] as PlotTile);
  expect(found ? `${found.x},${found.y}` : undefined).toBe(anchor);
});
