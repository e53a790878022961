import { beforeEach, expect, test, vi } from 'vitest';
import { PB } from '../frame/drag-canvas.ts';
import { tileCard } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { plot } from '../sync/city-for-tests.ts';
import { plotUnder, zezoFocus } from '../view/camera.ts';
import { strokeFrom, zezoInput } from './pointer-input.ts';

const listeners: Record<string, (event: object) => void> = {};
const canvas = {
  clientWidth: 900,
  clientHeight: 600,
  style: {},
  setPointerCapture: () => {},
  addEventListener: (kind: string, listener: (event: object) => void) => {
    listeners[kind] = listener;
  },
};
const opened = vi.fn();

vi.stubGlobal('document', { getElementById: () => canvas });
vi.stubGlobal('matchMedia', () => ({ matches: false }));
vi.stubGlobal('cancelAnimationFrame', () => {});
tileCard.after('test', () => opened(ZEZO.sel));
zezoInput();

beforeEach(() => {
  opened.mockClear();
  Object.assign(ZEZO, {
    zoom: 1,
    world: 0,
    sel: null,
    moving: null,
    tabv: 'emp',
    map: { '35,35': plot(35, 35, 'house') },
  });
  zezoFocus(35, 35);
});

/** Plays pointer events: the kind, the finger, and its distance from the middle of the map. */
function play(...steps: [kind: string, finger: number, across?: number, down?: number][]) {
  for (const [kind, pointerId, across = 0, down = 0] of steps)
    listeners[`pointer${kind}`]?.({
      pointerId,
      button: 0,
      timeStamp: 0,
      offsetX: 450 + across,
      offsetY: 300 + down,
    });
}

test.each([
  [
    'a press that moves 5 pixels is a tap',
    [
      ['down', 1],
      ['move', 1, 3, 2],
      ['up', 1, 3, 2],
    ],
    1,
  ],
  [
    'one that moves 6 pixels is none, even back where it began',
    [
      ['down', 1],
      ['move', 1, 3, 3],
      ['move', 1],
      ['up', 1],
    ],
    0,
  ],
  [
    'a cancelled press is none',
    [
      ['down', 1],
      ['cancel', 1],
    ],
    0,
  ],
  [
    'two fingers that rest are none',
    [
      ['down', 1],
      ['down', 2, 50],
      ['up', 1],
      ['up', 2, 50],
    ],
    0,
  ],
  [
    'nor is the finger that stays after a pinch',
    [
      ['down', 1],
      ['down', 2, 50],
      ['move', 2, 90],
      ['up', 2, 90],
      ['move', 1, 2],
      ['up', 1],
    ],
    0,
  ],
] as const)('%s', (_, steps, taps) => {
  play(...(steps as unknown as Parameters<typeof play>));
  expect(opened).toHaveBeenCalledTimes(taps);
  expect(PB.act).toBe(false);
});

test("a cancelled press doesn't cancel moving a building", () => {
  ZEZO.moving = { x: 1, y: 1 };
  play(['down', 1], ['cancel', 1]);
  expect(ZEZO.moving).not.toBeNull();
});

test("drawing with one finger doesn't move the map, until a second finger does", () => {
  const calls: string[] = [];
  strokeFrom.wrap('test', () => () => ({
    to: (px, py) => calls.push(`${px},${py}`),
    end: () => calls.push('end'),
    cancel: () => calls.push('cancel'),
  }));
  const { cam } = ZEZO;
  play(['down', 1], ['move', 1, 40], ['up', 1, 40]);
  expect(ZEZO.cam).toEqual(cam);
  play(['down', 1], ['move', 1, 9], ['down', 2, 50], ['move', 2, 90], ['up', 2], ['up', 1]);
  expect(ZEZO.cam).not.toEqual(cam);
  play(['down', 1], ['up', 1]);
  expect(calls).toEqual(['490,300', 'end', '459,300', 'cancel']);
  expect(opened).toHaveBeenCalledTimes(1);
  strokeFrom.wrap('after the test', () => () => undefined);
});

test('a pinch keeps both plots under the fingers', () => {
  play(['down', 1], ['down', 2, 100]);
  const before = [plotUnder(450, 300), plotUnder(550, 300)];
  play(['move', 1, -80, 20], ['move', 2, 70, 20]);
  expect(ZEZO.zoom).toBeCloseTo(1.5);
  for (const [index, px] of [370, 520].entries()) {
    const under = plotUnder(px, 320);
    expect([under?.x, under?.y]).toEqual([closeTo(before[index]?.x), closeTo(before[index]?.y)]);
  }
  play(['cancel', 1], ['cancel', 2]);
});

test.each([
  ['five notches of a wheel away from the player', 5, { deltaY: -100 }, 1.12 ** 5],
  ['the same in lines', 5, { deltaY: -3, deltaMode: 1 }, 1.12 ** 5],
  ['a short stroke on a trackpad', 10, { deltaY: 5 }, 1 / 1.12],
  ['a movement to the side', 5, { deltaY: 0, deltaX: 100 }, 1],
])('%s', (_, times, wheel, zoom) => {
  const under = plotUnder(100, 500);
  for (let count = 0; count < times; count++)
    listeners.wheel?.({ deltaMode: 0, ...wheel, offsetX: 100, offsetY: 500, preventDefault: () => {} });
  expect(ZEZO.zoom).toBeCloseTo(zoom);
  expect(plotUnder(100, 500)?.x).toEqual(closeTo(under?.x));
});

function closeTo(value = Number.NaN) {
  return expect.closeTo(value, 6);
}
