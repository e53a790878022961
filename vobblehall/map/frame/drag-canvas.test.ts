import { afterAll, beforeEach, expect, test, vi } from 'vitest';

let now = 0;
const copied = vi.fn();
const surface = { drawImage: copied, resetTransform: () => {} };
const screen = { clientWidth: 400, clientHeight: 800, width: 0, height: 0, getContext: () => surface };
const picture = { width: 0, height: 0 };

vi.stubGlobal('matchMedia', () => ({ matches: true }));
vi.stubGlobal('document', { getElementById: () => screen, createElement: () => picture });
vi.spyOn(performance, 'now').mockImplementation(() => now);
vi.resetModules();
const { ZEZO } = await import('../state.ts');
const { zezoDraw } = await import('../showing.ts');
const target = await import('../view/screen.ts');
const { PB, install } = await import('./drag-canvas.ts');

/** The width of each frame, and the position of the camera. */
const drawn: [width: number, cam: number][] = [];
zezoDraw.wrap('test', () => () => {
  const { canvas, width, height } = target.screen() ?? { canvas: picture, width: 0, height: 0 };
  Object.assign(canvas, { width: width * 2, height: height * 2 });
  drawn.push([width, ZEZO.cam?.x ?? 0]);
});
install();

afterAll(() => vi.restoreAllMocks());

beforeEach(() => {
  PB.act = false;
  ZEZO.cam = { x: 0, y: 0 };
  zezoDraw();
  PB.act = true;
  drawn.length = 0;
  copied.mockClear();
});

function drag(x: number, waited = 16) {
  now += waited;
  ZEZO.cam = { x, y: 0 };
  zezoDraw();
}

test('the map moves with its larger picture until the finger comes near the edge', () => {
  for (const x of [6, 60, 114]) drag(x);
  expect(drawn).toEqual([[640, 126]]);
  expect(copied.mock.calls.map(([, x]) => x)).toEqual([-240, -132, -24]);
  expect([screen.width, screen.height]).toEqual([800, 1600]);
  drag(115);
  expect(drawn.length).toBe(2);
  expect(ZEZO.cam).toEqual({ x: 115, y: 0 });
});

test('the city keeps moving while the finger rests', () => {
  drag(6);
  for (let frame = 0; frame < 60; frame++) drag(6);
  expect(drawn.length).toBeGreaterThan(8);
  expect(drawn.length).toBeLessThan(13);
});

test('a changed zoom and the end of the drag are drawn as usual', () => {
  drag(6);
  ZEZO.zoom *= 1.1;
  drag(6);
  PB.act = false;
  drag(6);
  expect(drawn.map(([width]) => width)).toEqual([640, 400, 400]);
});
