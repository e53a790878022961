import { expect, test, vi } from 'vitest';
import { ZEZO } from '../state.ts';
import { plot } from '../sync/city-for-tests.ts';
import { miniMap } from './mini-map.ts';

test('the mini-map is painted when something on it changes, and not when the map moves', () => {
  // A canvas context that ignores all calls.
  const surface: unknown = new Proxy(() => surface, { get: () => surface, set: () => true });
  vi.stubGlobal('document', { createElement: () => ({ getContext: () => surface }) });
  let painted = 0;
  const getContext = () => {
    painted++;
    return surface;
  };
  const canvas = { width: 0, getContext } as unknown as HTMLCanvasElement;
  const paints = (change: () => void) => {
    const before = painted;
    change();
    miniMap(canvas);
    return painted > before;
  };
  const changes: [change: () => void, paints: boolean][] = [
    [() => {}, true],
    [() => Object.assign(ZEZO, { cam: { x: 5, y: 5 }, zoom: 2 }), false],
    [() => Object.assign(ZEZO, { sel: { x: 1, y: 2 } }), true],
    [() => Object.assign(ZEZO, { map: { '3,3': plot(3, 3) } }), true],
    [
      () => Object.assign(ZEZO, { map: { '3,3': plot(3, 3) }, dist: { 20: { block: 20, tag: 'WOLF' } } }),
      true,
    ],
    [() => {}, false],
    // Another world has replaced the picture.
    [() => (canvas.width = 90), true],
  ];
  expect(changes.map(([change]) => paints(change))).toEqual(changes.map(([, expected]) => expected));
});
