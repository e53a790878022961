import { expect, test } from 'vitest';
import { ZEZO } from '../../map/state.ts';
import { bigSquare } from './big-buildings.ts';

/** Rows of plots from (0, 0): "." Anna's and empty, "o" Ben's, "x" built. */
function lay(...rows: string[]) {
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
  ['the first way in which it fits', ['...', '...', '...'], 2, { x: 1, y: 1 }],
  ['around what is built', ['...', '..x', 'xxx'], 2, { x: 0, y: 0 }],
  ['nowhere beside a neighbour', ['.o.', '...', '.o.'], 2, null],
  ['on all nine plots', ['...', '...', '...'], 3, { x: 0, y: 0 }],
  ['nowhere when the ninth is missing', ['...', '...', '.. '], 3, null],
])('a big building fits %s', (_, rows, size, corner) => {
  lay(...rows);
  expect(bigSquare(1, 1, size, '@anna')).toEqual(corner);
});

test('a big building goes beside the street where there is room for that, too', () => {
  lay();
  for (const x of [40, 41, 42])
    for (const y of [41, 42, 43]) ZEZO.map[`${x},${y}`] = { x, y, handle: '@anna', item: null };
  expect(bigSquare(41, 42, 2, '@anna')).toEqual({ x: 40, y: 42 });
});
