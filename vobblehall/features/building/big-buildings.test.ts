import { expect, test, vi } from 'vitest';
import { catalogue } from '../../../backend/city/economy/catalogue.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { ZEZO } from '../../map/state.ts';
import { bigSquare, install } from './big-buildings.ts';
import { catalog } from './catalogue.ts';

const offered = vi.hoisted((): string[] => []);
vi.mock('./catalogue.ts', async () => {
  const { slot } = await import('../../core/slot.ts');
  return { catalog: slot(() => {}) };
});
vi.mock('./catalogue-group.ts', () => ({
  showGroup: (_body: object, _words: object, items: CatalogItem[]) =>
    void offered.splice(0, Infinity, ...items.map(({ code }) => code)),
}));

/** Rows of plots from (0, 0): "." is Anna's and empty, "o" is Ben's, "x" is built. */
function setPlots(...rows: string[]) {
  ZEZO.map = {};
  for (const [y, row] of rows.entries())
    for (const [x, sign] of [...row].entries())
      if (sign !== ' ')
        ZEZO.map[`${x},${y}`] = {
          x,
          y,
          handle: sign === 'o' ? '@ben' : '@anna',
          item: sign === 'x' ? 'tent' : null,
        };
}

test.each([
  ['in the first position with room', ['...', '...', '...'], 2, { x: 1, y: 1 }],
  ['around what is built', ['...', '..x', 'xxx'], 2, { x: 0, y: 0 }],
  ['nowhere beside a neighbour', ['.o.', '...', '.o.'], 2, null],
  ['on all nine plots', ['...', '...', '...'], 3, { x: 0, y: 0 }],
  ['nowhere when the ninth is missing', ['...', '...', '.. '], 3, null],
])('a big building fits %s', (_, rows, size, corner) => {
  setPlots(...rows);
  expect(bigSquare(1, 1, size, '@anna')).toEqual(corner);
});

test('a big building is placed beside a street if there is room', () => {
  setPlots();
  for (const x of [40, 41, 42])
    for (const y of [41, 42, 43]) ZEZO.map[`${x},${y}`] = { x, y, handle: '@anna', item: null };
  expect(bigSquare(41, 42, 2, '@anna')).toEqual({ x: 40, y: 42 });
});

test('the catalogue offers a big building exactly where the server allows it', () => {
  install();
  ZEZO.items = catalogue;
  const offeredAt = (world: number, x: number, y: number) => {
    Object.assign(ZEZO, { world, sel: { x, y } });
    catalog({} as HTMLElement, null);
    return [...offered];
  };
  const shops = ['taxico', 'mall', 'techcampus'];
  expect(offeredAt(0, 40, 48)).toEqual(shops);
  expect(offeredAt(0, 24, 72)).toEqual([...shops, 'parcelhub', 'powerplant']);
  expect(offeredAt(1, 112, 112)).toEqual([]);
});
