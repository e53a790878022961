import { expect, test, vi } from 'vitest';
import { ZEZO } from '../state.ts';
import { clearSigns, putSign } from './signs.ts';

test('in a view nobody is named twice, and no sign covers another, even one that is yet to be written', async () => {
  const pen = { measureText: () => ({ width: 50 }), scale() {}, strokeText() {}, fillText() {} };
  vi.stubGlobal('document', { createElement: () => ({ width: 0, height: 0, getContext: () => pen }) });
  ZEZO.zoom = 1;
  const shown: number[] = [];
  const surface = {
    canvas: { width: 500, height: 200 },
    getTransform: () => ({ a: 1, d: 1, e: 0, f: 0 }),
    save() {},
    resetTransform() {},
    restore() {},
    drawImage: ({ width }: { width: number }, left: number) => shown.push(left + width / 2),
  } as unknown as CanvasRenderingContext2D;
  const put = (names: string, x: number) =>
    putSign(surface, { text: names, names, font: '9px sans', ink: '#fff' }, x, 100);
  const frame = () => {
    clearSigns();
    shown.length = 0;
    put('@ann', 100);
    put('@bob', 120);
    put('@ann', 300);
    put('@bob', 400);
  };
  frame();
  expect(shown).toEqual([]);
  await vi.waitFor(() => {
    frame();
    expect(shown).toEqual([100, 400]);
  });
  // The city has been read again.
  ZEZO.map = {};
  frame();
  expect(shown).toEqual([100, 400]);
});
