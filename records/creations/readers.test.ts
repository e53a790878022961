import { expect, test } from 'vitest';
import { readWork } from './readers.ts';

const mus = { bpm: 118, w: 'triangle', g: [257, null, 4], c1: '#8a5cf6', c2: '#e84142' };
const tune = (change: object) => readWork('nft', { cat: 'music', mus: { ...mus, ...change } });

test('reading a tune drops unknown fields', () => {
  expect(tune({ price: 1 })).toEqual({ cat: 'music', mus: { ...mus, g: [257, 0, 4] } });
});

test.each([
  ['without a note', { g: [0, 0] }],
  ['longer than a bar', { g: Array(17).fill(1) }],
  ['with an unknown voice', { g: [1024] }],
  ['that never moves on', { bpm: 0 }],
  ['with an invalid colour', { c1: 'url(//elsewhere)' }],
])('a tune %s is refused', (_, change) => {
  expect(tune(change)).toBeNull();
});

test.each([
  [12, 3, true],
  [13, 3, false],
  [0, 3, false],
  [4, 0, false],
])('an animation of %i frames, %i a second: %s', (n, fps, isFine) => {
  const work = { cat: 'anim', anim: { n, fps } };
  expect(readWork('nft', work)).toEqual(isFine ? work : null);
});
