import { expect, test } from 'vitest';
import { gNoise, hsh } from './hash.ts';

test('every plot keeps its number', () => {
  const plots = [
    [0, 0, 0],
    [1, 0, 244],
    [0, 1, 801],
    [3, 5, 885],
    [7, 7, 266],
    [40, 40, 771],
  ] as const;
  for (const [x, y, number] of plots) expect(hsh(x, y), `${x},${y}`).toBe(number);
});

test('the noise has no steps between its cells', () => {
  for (const edge of [-3.2, 0, 3.2, 64]) {
    expect(gNoise(edge - 1e-9, 5)).toBeCloseTo(gNoise(edge, 5), 6);
    expect(gNoise(5, edge - 1e-9)).toBeCloseTo(gNoise(5, edge), 6);
  }
});
