import { expect, test } from 'vitest';
import { PARK_START } from '../../../../../records/worlds/zire-vivi/ground.ts';
import { ZEZO } from '../../../../map/state.ts';
import { toTile } from '../../../../map/view/camera.ts';
import { GP } from '../../../../map/view/projection.ts';
import { PARK } from '../state.ts';
import { hand } from './hand.ts';
import { strokeIn } from './strokes.ts';

test('unreachable rides can be dragged at once, but others only once selected', () => {
  Object.assign(ZEZO, { cam: { x: 0, y: 0 }, zoom: 1 });
  toTile.wrap('a cell at each point', () => (x, y) => ({ x: y / 32 + x / 64, y: y / 32 - x / 64 }));
  const teacups = { code: 'teacups', kind: 'ride', name: 'Teacups', fun: 6, w: 1, h: 1 };
  const path = { code: 'path', kind: 'path', w: 1, h: 1 };
  const paths = [47, 46, 45, 44].map((y) => ({ id: y, code: 'path', x: 23, y }));
  const rides = [
    { id: 1, code: 'teacups', x: 24, y: 44 },
    { id: 2, code: 'teacups', x: 28, y: 44 },
  ];
  const byCode = new Map([teacups, path].map((entry) => [entry.code, entry]));
  Object.assign(PARK, { view: { mine: true, items: [...paths, ...rides] }, byCode, tool: null, sel: null });
  const at = (u: number, v: number) => GP(PARK_START + u, PARK_START + v);
  expect(strokeIn(...at(24, 44))).toBeUndefined();
  const drag = strokeIn(...at(28, 44));
  drag?.to(...at(27, 44));
  expect(hand.plan).toMatchObject({ at: [27, 44], fits: true });
  drag?.to(...at(24, 45));
  expect(hand.plan).toMatchObject({ at: [24, 45], fits: true });
  drag?.cancel();
  PARK.sel = 1;
  expect(strokeIn(...at(24, 44))).toBeDefined();
});
