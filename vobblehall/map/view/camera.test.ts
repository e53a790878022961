import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { CN } from '../../../records/plots.ts';
import { storeSignIn } from '../../core/player.ts';
import { type Plot, ZEZO } from '../state.ts';
import { addWorld, KORL_ZEZO, MAPS } from '../worlds.ts';
import {
  cv,
  keepMiddle,
  onCanvas,
  plotUnder,
  rotatedCell,
  toTile,
  zezoFocus,
  zezoHome,
  zoomAt,
} from './camera.ts';
import { GP, GR } from './projection.ts';
import { MROT } from './turns.ts';
import { mapRotate } from './view-turn.ts';

const canvas = { clientWidth: 900, clientHeight: 600 };

beforeEach(() => {
  vi.stubGlobal('document', { getElementById: () => canvas });
  Object.assign(GR, { r: 0, up: true });
  Object.assign(ZEZO, { zoom: 1, world: 0, map: {} });
  zezoFocus(35, 35);
});

afterEach(() => {
  vi.unstubAllGlobals();
  delete MROT[0];
  canvas.clientWidth = 900;
});

function onScreen(x: number, y: number) {
  const [left, top] = GP(x, y);
  return [left * ZEZO.zoom + (ZEZO.cam?.x ?? 0), top * ZEZO.zoom + (ZEZO.cam?.y ?? 0)] as const;
}

test.each([0, 1, 2, 3])('turned %i times, every plot is found where it is drawn', (quarters) => {
  MROT[0] = quarters;
  ZEZO.zoom = 0.7;
  zezoFocus(12, 60);
  for (let x = 0; x < CN; x++)
    for (let y = 0; y < CN; y++) expect(toTile(...onScreen(x, y))).toEqual({ x, y });
  expect(toTile(...onScreen(-1, 79))).toBeNull();
  expect(toTile(...onScreen(79, 80))).toBeNull();
});

test('the middle of the view stays when the canvas is first resized', () => {
  canvas.clientWidth = 390;
  keepMiddle(cv() as HTMLCanvasElement);
  expect(onScreen(35, 35)).toEqual([195, 300]);
});

test('a point between two plots belongs to the one with the larger coordinate', () => {
  expect(toTile(...onScreen(10.5, 20))).toEqual({ x: 11, y: 20 });
});

test('rotating the view keeps its middle, returns after four turns, and is stored on the device', () => {
  const store = new Map<string, string>();
  vi.stubGlobal('localStorage', { setItem: (key: string, text: string) => store.set(key, text) });
  const before = ZEZO.cam;
  mapRotate(1);
  expect(toTile(450, 300)).toEqual({ x: 35, y: 35 });
  expect(store.get('korl-maprot')).toBe('{"0":1}');
  mapRotate(-1);
  mapRotate(-1);
  expect(GR.r).toBe(3);
  for (let times = 0; times < 5; times++) mapRotate(1);
  expect(ZEZO.cam).toEqual(before);
});

test.each([0, 1, 2, 3])(
  'another world turned %i times is tapped where it is seen, and keeps its middle',
  (quarters) => {
    addWorld({ ...KORL_ZEZO, number: 9, edges: { x: 299.5, y: 299.5, across: 12, down: 7 } });
    Object.assign(ZEZO, { world: 9 });
    MROT[9] = quarters;
    zezoFocus(304, 302);
    for (const cell of [
      { x: 300, y: 300 },
      { x: 311, y: 306 },
      { x: 303, y: 305 },
    ]) {
      const { x, y } = onCanvas(cell.x, cell.y) as Plot;
      expect(plotUnder(x, y)).toEqual({ x: expect.closeTo(cell.x), y: expect.closeTo(cell.y) });
    }
    const corners = [rotatedCell({ x: 300, y: 300 }), rotatedCell({ x: 311, y: 306 })];
    expect(Math.min(...corners.flatMap(({ x, y }) => [x, y]))).toBe(300);
    mapRotate(1);
    expect(plotUnder(450, 300)).toEqual({ x: expect.closeTo(304), y: expect.closeTo(302) });
    expect(MROT[9]).toBe((quarters + 1) % 4);
    MAPS.delete(9);
    delete MROT[9];
  },
);

test.each([
  ['closer than allowed', 2.6, 3, 2.6],
  ['farther than allowed', 1, 0.1, 0.2],
  ['closer', 1, 1.5, 1.5],
])('%s: the point under the finger stays', (_, zoom, requested, reached) => {
  ZEZO.zoom = zoom;
  zezoFocus(35, 35);
  const finger = onScreen(30, 33);
  zoomAt(...finger, requested);
  expect(ZEZO.zoom).toBe(reached);
  const [x, y] = onScreen(30, 33);
  expect([x, y]).toEqual([expect.closeTo(finger[0], 6), expect.closeTo(finger[1], 6)]);
});

test.each([
  ['nobody, on a phone', 500, [], [35.5, 35.5], 0.42],
  ['nobody, on a wide screen', 900, [], [35.5, 35.5], 0.62],
  ['an owner here and on Zare Vurez', 500, ['10,10', '110,20'], [10, 10], 1.25],
  ['an owner of plots that lie far apart', 900, ['10,30', '40,40', '42,40'], [41, 40], 1.25],
] as const)('home of %s', (_, width, plots, middle, zoom) => {
  canvas.clientWidth = width;
  const own = plots.map((key) => key.split(',').map(Number) as [number, number]);
  ZEZO.map = Object.fromEntries(own.map(([x, y]) => [`${x},${y}`, { x, y, handle: '@Anna' }]));
  ZEZO.map['1,1'] = { x: 1, y: 1, handle: '@bob' };
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@anna' });
  zezoHome();
  expect(ZEZO.zoom).toBe(zoom);
  expect(onScreen(middle[0], middle[1])).toEqual([width / 2, 300]);
});
