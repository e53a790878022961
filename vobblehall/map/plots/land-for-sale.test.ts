import { expect, test } from 'vitest';
import { storeSignIn } from '../../core/player.ts';
import { ZEZO } from '../state.ts';
import { whyNotOwn } from './land-for-sale.ts';

test.each([
  ['island_locked', 8, 1, [111, 110]],
  [null, 9, 1, [111, 111]],
  ['island_apart', 9, 1, [112, 110]],
  ['island_full', 9, 8, [111, 110]],
])(
  'on Zare Vurez, %s keeps a player of level %i with %i plots from one more',
  (code, level, plots, [x = 0, y = 0]) => {
    storeSignIn({ at: '', rt: '', exp: 0, handle: '@Anna' });
    const own = Array.from({ length: plots }, (_, index) => ({ x: 110, y: 110 + index, handle: '@Anna' }));
    const map = Object.fromEntries(own.map((plot) => [`${plot.x},${plot.y}`, plot]));
    Object.assign(ZEZO, { map, me: { level, max_tiles: 9, balance: 0 } });
    expect(whyNotOwn([{ x, y }])).toBe(code);
  },
);
