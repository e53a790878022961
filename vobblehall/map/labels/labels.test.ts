import { afterEach, expect, test, vi } from 'vitest';
import { ZEZO } from '../state.ts';
import { clearLabels, drawLabel } from './labels.ts';

/** Just enough of a canvas for labels. */
const pen = { measureText: () => ({ width: 50 }), scale() {}, strokeText() {}, fillText() {} };
const createElement = () => ({ width: 0, height: 0, getContext: () => pen });
const positions: number[] = [];
const surface = {
  canvas: { width: 500, height: 200 },
  getTransform: () => ({ a: 1, d: 1, e: 0, f: 0 }),
  save() {},
  resetTransform() {},
  restore() {},
  drawImage: ({ width }: { width: number }, left: number) => positions.push(left + width / 2),
} as unknown as CanvasRenderingContext2D;

afterEach(() => vi.unstubAllGlobals());

test('labels never repeat a name or overlap, even before they are drawn', async () => {
  vi.stubGlobal('document', { createElement, getElementById: () => null });
  ZEZO.zoom = 1;
  const put = (names: string, x: number) =>
    drawLabel(surface, { text: names, names, font: '9px sans', ink: '#fff' }, x, 100);
  const frame = () => {
    clearLabels();
    positions.length = 0;
    put('@ann', 100);
    put('@bob', 120);
    put('@ann', 300);
    put('@bob', 400);
  };
  frame();
  expect(positions).toEqual([]);
  const drawn = () => {
    frame();
    return positions;
  };
  await expect.poll(drawn).toEqual([100, 400]);
  // The city was reloaded.
  ZEZO.map = {};
  frame();
  expect(positions).toEqual([100, 400]);
});

test('a slow device still shows names, one after the other', async () => {
  vi.stubGlobal('document', { createElement, getElementById: () => null });
  // Every look at the clock takes a second.
  let now = performance.now();
  vi.spyOn(performance, 'now').mockImplementation(() => (now += 1000));
  const drawn = () => {
    clearLabels();
    positions.length = 0;
    for (const [index, text] of ['@dan', '@eve', '@fay'].entries())
      drawLabel(surface, { text, font: '9px sans', ink: '#fff' }, 100 + 120 * index, 100);
    return positions.length;
  };
  await expect.poll(drawn).toBe(3);
  vi.restoreAllMocks();
});

const box = (left: number, top: number, right: number, bottom: number, isVisible = true) => ({
  checkVisibility: () => isVisible,
  getBoundingClientRect: () => ({ left, top, right, bottom, width: right - left, height: bottom - top }),
});

test('the panel moves the names of places aside, and hides those of players, as visible buttons do', async () => {
  const buttons = [box(110, 70, 150, 110), box(230, 70, 270, 110, false)];
  const map = { ...box(10, 0, 510, 200), querySelectorAll: () => buttons };
  const canvas = { ...box(10, 0, 510, 200), parentElement: map };
  vi.stubGlobal('document', { createElement, getElementById: (id: string) => ({ ccv: canvas })[id] });
  vi.stubGlobal('getComputedStyle', () => ({
    getPropertyValue: (name: string) => (name === '--lap' ? '24px' : '0px'),
  }));
  ZEZO.zoom = 1;
  const put = (text: string, x: number, more?: { stays: true }) =>
    drawLabel(surface, { text, font: '9px sans', ink: '#fff', ...more }, x, 100);
  const drawn = () => {
    clearLabels();
    positions.length = 0;
    put('@ann', 470);
    put('DOWNTOWN', 470, { stays: true });
    put('@bob', 130);
    put('@cat', 250);
    return positions;
  };
  await expect.poll(drawn).toEqual([444, 250]);
});

test("no name is cut off by a phone's open panel, or at the edge of the map that it has moved up", async () => {
  vi.resetModules();
  const { clearLabels, drawLabel } = await import('./labels.ts');
  const map = { ...box(0, 0, 500, 200), querySelectorAll: () => [] };
  const canvas = { ...box(0, -60, 500, 140), parentElement: map };
  const panel = box(0, 100, 500, 300);
  vi.stubGlobal('document', {
    createElement,
    getElementById: (id: string) => ({ ccv: canvas, cpanel: panel })[id],
  });
  vi.stubGlobal('getComputedStyle', () => ({ getPropertyValue: () => '0px' }));
  (await import('../state.ts')).ZEZO.zoom = 1;
  const put = (text: string, x: number, y: number, more?: { stays: true }) =>
    drawLabel(surface, { text, font: '9px sans', ink: '#fff', ...more }, x, y);
  const drawn = () => {
    clearLabels();
    positions.length = 0;
    put('@ann', 100, 65);
    put('DOWNTOWN', 250, 65, { stays: true });
    put('THE HARBOR', 400, 40, { stays: true });
    put('THE SUBURBS', 400, 165, { stays: true });
    return positions;
  };
  await expect.poll(drawn).toEqual([250]);
});
