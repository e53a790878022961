import { expect, test } from 'vitest';
import { sameDesign } from './same-design.ts';

test('a design keeps its identity when the city reloads, until it changes', () => {
  const first = { v: 3, w: [[1, 2, 'h']] };
  expect(sameDesign(first)).toBe(first);
  expect(sameDesign(structuredClone(first))).toBe(first);
  const other = { v: 3, w: [[1, 3, 'h']] };
  expect(sameDesign(other)).toBe(other);
});
