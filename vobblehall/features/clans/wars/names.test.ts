import { expect, test, vi } from 'vitest';
import type { Surface } from '../../../map/shapes/paint.ts';
import { drawNames } from './names.ts';

vi.mock('../../../core/language/language.ts', () => ({ zezoT: (text: string) => `«${text}»` }));

test('the map names districts like the list beside it, and clans by their tags', () => {
  const texts: string[] = [];
  const surface = {
    ...{ beginPath() {}, roundRect() {}, fill() {}, stroke() {} },
    measureText: () => ({ width: 10 }),
    fillText: (text: string) => texts.push(text),
  };
  const district = { id: 1, gx: 0, gy: 0, name: 'Lucky Row', center: false, held: null, clans: [] };
  const held = { ...district, id: 2, gx: 1, center: true, clans: [{ id: 5, tag: 'HERD', pts: 3 }] };
  drawNames(surface as never as Surface, { ox: 0, oy: 0, z: 1 } as never, [district, held]);
  expect(texts).toEqual(['«Lucky Row»', '★ HERD']);
});
