import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { v5World, worldArrived } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { cv, keepMiddle, middleOfView, toTile, zezoFocus, zezoHome } from '../../../map/view/camera.ts';
import { storeTurn } from '../../../map/view/turns.ts';
import { addWorld, KORL_ZEZO } from '../../../map/worlds.ts';
import { install } from './flights.ts';

const canvas = { clientWidth: 900, clientHeight: 600 };
const covers = new Set<object>();
const map = { append: (cover: object) => covers.add(cover) };
const arrived: number[] = [];
const loaded: number[] = [];

vi.useFakeTimers();
vi.stubGlobal('document', {
  getElementById: () => canvas,
  querySelector: () => map,
  createElement: () => {
    const cover = { style: { setProperty() {} }, append() {}, remove: () => covers.delete(cover) };
    return cover;
  },
});
install();
worldArrived.after('test', () => arrived.push(ZEZO.world));
for (const number of [8, 9])
  addWorld({
    ...KORL_ZEZO,
    number,
    panel: `world${number}`,
    look: { x: 100 * number + 5, y: 100 * number + 5 },
    load: () => loaded.push(number),
    cellAt: (x, y) => ({ x: x - 100 * number, y: y - 100 * number }),
  });

beforeEach(() => {
  Object.assign(ZEZO, { world: 0, zoom: 1.3, sel: { x: 1, y: 1 } });
  storeTurn(0, 1);
  zezoFocus(20, 30);
  arrived.length = loaded.length = 0;
});
afterAll(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

function turnPhone() {
  [canvas.clientWidth, canvas.clientHeight] = [canvas.clientHeight, canvas.clientWidth];
  keepMiddle(cv() as HTMLCanvasElement);
}

test('a world loads from take-off, and opens behind dense clouds', () => {
  v5World(8);
  vi.advanceTimersByTime(800);
  expect([loaded, ZEZO.world]).toEqual([[8], 0]);
  vi.advanceTimersByTime(100);
  expect(ZEZO).toMatchObject({ world: 8, tabv: 'world8', sel: null });
  expect(toTile(canvas.clientWidth / 2, canvas.clientHeight / 2)).toEqual({ x: 5, y: 5 });
  vi.advanceTimersByTime(800);
  expect(covers.size).toBe(0);
});

test('opening the empire in another world returns to the city', () => {
  v5World(8, true);
  zezoHome();
  expect([ZEZO.world, middleOfView()?.x]).toEqual([0, KORL_ZEZO.look.x]);
});

test("only the last of twenty quick flights arrives, and the main city's view is kept", () => {
  for (let flight = 0; flight < 20; flight++) {
    v5World([8, 9, 0, 12][flight % 4] as number);
    vi.advanceTimersByTime(60 * (flight % 7));
    if (flight % 3 === 0) turnPhone();
    expect(covers.size).toBeLessThan(2);
  }
  v5World(9);
  vi.advanceTimersByTime(2000);
  expect(arrived.at(-1)).toBe(9);
  turnPhone();
  v5World(8);
  v5World(0);
  vi.advanceTimersByTime(2000);
  expect([arrived.at(-1), ZEZO.zoom, covers.size]).toEqual([0, 1.3, 0]);
  const middle = middleOfView();
  expect([middle?.x, middle?.y]).toEqual([expect.closeTo(20), expect.closeTo(30)]);
  expect(arrived.filter(Boolean)).toEqual([9]);
});
