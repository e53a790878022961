import { beforeEach, expect, test, vi } from 'vitest';
import type { RotatedPiece } from '../../indoors/drawing/furniture.ts';
import { at, newView, tileUnder } from '../../indoors/view.ts';
import { newGuest } from './guests.ts';
import { BOX } from './size.ts';
import { watchTaps } from './taps.ts';

const view = { ...newView(BOX, 1), scale: 1 };

/** Mocks each piece as a block, as high as the back of a seat. */
vi.mock(
  import('../../indoors/drawing/furniture.ts'),
  async () =>
    ({
      isOnPiece({ i, j, w, d }: RotatedPiece, { x, y }: { x: number; y: number }) {
        return Array.from({ length: 40 }, (_, height) => tileUnder(view, { x, y: y + height })).some(
          (tile) => tile.x >= i && tile.x < i + w && tile.y >= j && tile.y < j + d,
        );
      },
    }) as never,
);

const canvas = { style: {} } as HTMLCanvasElement;
const selected: unknown[] = [];
const sitting = newGuest('@benn', { x: 6, y: 8 });
const room = { room: 'lobby' as const, guests: new Map([['@benn', sitting]]), me: newGuest('@anna') };
const hovered = watchTaps(canvas, view, () => room, {
  walk: ({ x, y }) => selected.push([x, y]),
  meet: (handle) => selected.push(handle),
});
beforeEach(() => void selected.splice(0));

test.each<[string, [x: number, y: number, height: number], unknown]>([
  ['the floor', [2.5, 9.5, 0], [2, 9]],
  ['the middle of an armchair', [4.5, 8.5, 20], [4, 8]],
  ['its back', [4.5, 8.9, 38], [4, 8]],
  ['the first place of a sofa', [3.6, 4.5, 16], [3, 4]],
  ['the last one', [3.6, 6.5, 16], [3, 6]],
  ['its back behind the last one', [3.2, 6.5, 36], [3, 6]],
  ['a plant before the floor', [11.5, 7.5, 30], undefined],
  ['somebody', [6.5, 8.5, 50], '@benn'],
  ['an occupied armchair', [6.1, 8.9, 10], '@benn'],
])('a press selects what is visible there: %s', (_, position, expected) => {
  const [x, y] = at(...position);
  const point = { offsetX: x, offsetY: y, pointerType: 'mouse' } as PointerEvent;
  canvas.onpointermove?.(point);
  expect(canvas.style.cursor).toBe(expected ? 'pointer' : '');
  const tile = hovered();
  expect(tile && [tile.x, tile.y]).toEqual(Array.isArray(expected) ? expected : undefined);
  canvas.onclick?.(point);
  expect(selected).toEqual(expected ? [expected] : []);
});
