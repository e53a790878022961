import { expect, test } from 'vitest';
import { xGround } from '../../../../records/worlds/far-maps/layout.ts';
import { placeAround, RING, type Round } from './streets.ts';

test.each<Round>([RING, [10, 18, 25, 28], [5, 13, 15, 33]])(
  'a drive around %i,%i to %i,%i stays on the streets and never jumps',
  (...round) => {
    const step = 0.1;
    for (let distance = -20; distance < 200; distance += step) {
      const { u, v } = placeAround(round, distance);
      const next = placeAround(round, distance + step);
      expect(xGround('snow', Math.round(u), Math.round(v))).toBe('r');
      expect(Math.hypot(next.u - u, next.v - v)).toBeLessThan(1.001 * step);
    }
  },
);
