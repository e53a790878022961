import { expect, test, vi } from 'vitest';
import { ZEZO } from '../state.ts';
import { clearSigns, putSign } from './signs.ts';

test('in a view nobody is named twice, and no sign covers another', () => {
  const pen = { measureText: () => ({ width: 50 }), scale() {}, strokeText() {}, fillText() {} };
  vi.stubGlobal('document', { createElement: () => ({ width: 0, height: 0, getContext: () => pen }) });
  ZEZO.zoom = 1;
  const shown: number[] = [];
  const surface = {
    getTransform: () => ({ a: 1, d: 1, e: 0, f: 0 }),
    save() {},
    resetTransform() {},
    restore() {},
    drawImage: ({ width }: { width: number }, left: number) => shown.push(left + width / 2),
  } as unknown as CanvasRenderingContext2D;
  const put = (names: string, x: number) =>
    putSign(surface, { text: names, names, font: '9px sans', ink: '#fff' }, x, 100);
  clearSigns();
  for (const [name, x] of [
    ['@ann', 100],
    ['@bob', 120],
    ['@ann', 300],
    ['@bob', 400],
  ] as const)
    put(name, x);
  expect(shown).toEqual([100, 400]);
  clearSigns();
  put('@ann', 300);
  expect(shown).toEqual([100, 400, 300]);
});
