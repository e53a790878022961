import { expect, test } from 'vitest';
import { extendPath } from './drawn-path.ts';
import type { Cell } from './rotatable-grid.ts';

test.each<[string, Cell[], string]>([
  [
    'a trembling thumb draws a straight path',
    [
      [5.1, 8.2],
      [5.6, 7.3],
      [4.5, 6.1],
      [5.3, 5],
    ],
    '5,9 5,8 5,7 5,6 5,5',
  ],
  [
    'a jump of the finger leaves no gap, and has one corner',
    [
      [5, 8],
      [7, 6],
    ],
    '5,9 5,8 5,7 5,6 6,6 7,6',
  ],
  [
    'moving back removes cells',
    [
      [5, 5],
      [5, 8],
    ],
    '5,9 5,8',
  ],
  [
    'it ends at the fence',
    [[5, 60]],
    '5,9 5,10 5,11 5,12 5,13 5,14 5,15 5,16 5,17 5,18 5,19 5,20 5,21 5,22 5,23 5,24 5,25 5,26 5,27 5,28 5,29 5,30 5,31 5,32 5,33 5,34 5,35 5,36 5,37 5,38 5,39 5,40 5,41 5,42 5,43 5,44 5,45 5,46 5,47',
  ],
])('%s', (_, finger, expected) => {
  const path = finger.reduce<Cell[]>((led, [u, v]) => extendPath(led, u, v, 48), [[5, 9]]);
  expect(path.join(' ')).toBe(expected);
});
