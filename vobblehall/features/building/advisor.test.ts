import { expect, test } from 'vitest';
import { catalogue } from '../../../backend/city/economy/catalogue.ts';
import { ZEZO } from '../../map/state.ts';
import { advCalc } from './advisor-rules.ts';

test('the advisor counts the same surroundings as the rent', () => {
  ZEZO.byCode = Object.fromEntries(catalogue.map((item) => [item.code, item]));
  const stand = (...plots: [code: string, x: number, y: number, handle?: string, damaged_at?: string][]) => {
    ZEZO.map = Object.fromEntries(
      plots.map(([item, x, y, handle = '@ben', damaged_at = null]) => [
        `${x},${y}`,
        { x, y, item, handle, damaged_at },
      ]),
    );
    return advCalc('@Anna');
  };
  expect(stand(['coffee', 10, 10]).n).toBe(0);
  const { n, F } = stand(
    ['coffee', 10, 10, '@anna'],
    ['factory', 30, 30, '@ANNA'],
    ['police', 12, 10],
    ['police', 8, 10],
    ['hospital', 10, 12, '@ben', '2026-07-01T12:00:00Z'],
    ['park', 9, 9],
    ['park', 9, 10],
    ['park', 9, 11],
    ['park', 10, 11],
    ['house', 12, 12],
    ['house', 13, 13],
    ['factory', 11, 8],
  );
  expect(n).toBe(2);
  // Smoke doesn't affect the player's own factory, and nothing else is near it.
  expect(F).toEqual({
    police: 0.5,
    fire: 0,
    hospital: 0,
    school: 0,
    park: 0.5,
    transit: 0,
    homes: 0.05,
    pollution: 0.5,
  });
});
