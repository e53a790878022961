import { expect, test } from 'vitest';
import { xGround } from '../../../../records/worlds/far-maps/layout.ts';
import { placeAround, RING, type Round } from './streets.ts';

test.each<Round>([RING, [10, 18, 25, 28], [5, 13, 15, 33]])(
  'a drive around %i,%i to %i,%i stays on the streets and never jumps',
  (...round) => {
    const step = 0.1;
    for (let gone = -20; gone < 200; gone += step) {
      const { u, v } = placeAround(round, gone);
      const next = placeAround(round, gone + step);
      expect(xGround('snow', Math.round(u), Math.round(v))).toBe('r');
      expect(Math.hypot(next.u - u, next.v - v)).toBeLessThan(1.001 * step);
    }
  },
);
