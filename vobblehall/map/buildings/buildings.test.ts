import { afterEach, expect, test } from 'vitest';
import { SPR } from '../pictures/sprites.ts';
import { ZEZO } from '../state.ts';
import { plot } from '../sync/city-for-tests.ts';
import { GR } from '../view/projection.ts';
import { drawTile, v5DrawTile } from './buildings.ts';

let side = '';
v5DrawTile.wrap('test', () => () => {
  side += SPR.back ? 'back' : 'front';
});
const surface = {
  save: () => {},
  restore: () => {},
  transform: () => {
    side = 'mirrored ';
  },
} as unknown as CanvasRenderingContext2D;

afterEach(() => {
  ZEZO.map = {};
});

test.each([
  ['whose street runs towards y', { x: 4, y: 6 }, 0, 'front'],
  ['whose street runs towards x', { x: 6, y: 4 }, 0, 'mirrored front'],
  ['at the corner of two streets', { x: 6, y: 6 }, 0, 'front'],
  ['without a street', { x: 4, y: 4 }, 0, 'front'],
  ['with a path towards x', { x: 2, y: 2 }, 0, 'mirrored front'],
  ['turned away by its owner', { x: 4, y: 6, rot: 2 }, 0, 'back'],
  ['on a map turned by a quarter', { x: 4, y: 6, rot: 0 }, 1, 'mirrored back'],
  ['turned as far as the map', { x: 4, y: 6, rot: 1 }, 1, 'front'],
])('a building %s', (_, position, turn, expected) => {
  ZEZO.map = { '3,2': plot(3, 2, 'path') };
  Object.assign(GR, { r: turn, up: true });
  side = '';
  drawTile(surface, { ...plot(0, 0, 'house'), ...position }, 0, 0);
  expect(side).toBe(expected);
  expect(SPR.back).toBe(false);
});
