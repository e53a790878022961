import { type FarMap, XLOTS, XMARK, type XSpot } from '../../../../records/worlds/far-maps/layout.ts';
import { zezoT } from '../../../core/language/language.ts';
import type { Thing } from '../../../map/buildings/standing-things.ts';
import { bar, type Surface, spot } from '../../../map/shapes/paint.ts';
import { drawBoard } from '../surroundings/board.ts';
import type { Cell } from '../turning-grid.ts';
import { thingAt } from './places.ts';
import { xOwn } from './state.ts';

const [PINK, VIOLET, PALE] = ['rgb(255,60,200)', 'rgb(40,24,84)', 'rgb(255,214,248)'];
/** Where the sign stands, by landmark. `undefined` is for lots. */
const PLACES = new Map<string | undefined, Cell>([
  ['skilift', [0.5, 8.4]],
  ['marina', [0.3, 0]],
  ['arena', [2, 3.4]],
  [undefined, [1.5, 2.2]],
]);
/** Cells along each side of a neighbourhood. */
const SIDE = 13;

/** One sign per neighbourhood with free lots or spots. */
export function saleSigns(map: FarMap): Thing[] {
  const free = new Map<string, XSpot[]>();
  for (const spot of [...XLOTS, ...XMARK[map]]) {
    if (xOwn(map, spot.slot)) continue;
    const part = spot.code ?? [spot.u0, spot.v0].map((cell) => Math.floor(cell / SIDE)).join();
    free.set(part, [...(free.get(part) ?? []), spot]);
  }
  return [...free.values()].map((spots) => {
    const { u0, v0, code } = spots[spots.length >> 1] as XSpot;
    const [u, v] = PLACES.get(code) as Cell;
    return board(map, [u0 + u, v0 + v], 'FOR SALE');
  });
}

function board(map: FarMap, place: Cell, text: string) {
  const draw = map === 'neon' ? drawNeon : drawBoard;
  return thingAt(place, (surface, x, y) => draw(surface, x, y, text), { wide: 60, tall: 50, answers: true });
}

function drawNeon(surface: Surface, x: number, y: number, text: string) {
  surface.font = '800 11px "DM Sans", sans-serif';
  const words = zezoT(text);
  const width = 14 + surface.measureText(words).width;
  spot(surface, 'rgba(20,40,80,.25)', x + 5, y + 1, 0.45 * width, 4);
  for (const side of [-0.32, 0.32]) bar(surface, 'rgb(110,74,46)', x + side * width - 1.5, y - 22, 3, 23);
  bar(surface, PINK, x - width / 2 - 1.5, y - 39.5, width + 3, 20);
  bar(surface, VIOLET, x - width / 2, y - 38, width, 17);
  surface.fillStyle = PALE;
  surface.textAlign = 'center';
  surface.fillText(words, x, y - 25.5);
}
