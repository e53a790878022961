import { type FarMap, XLOTS, XMARK, type XSpot } from '../../../../records/worlds/far-maps/layout.ts';
import { zezoT } from '../../../core/language/language.ts';
import type { StaticObject } from '../../../map/buildings/static-objects.ts';
import { bar, type Surface, spot } from '../../../map/shapes/paint.ts';
import type { Cell } from '../rotatable-grid.ts';
import { drawBoard } from '../surroundings/board.ts';
import { objectAt } from './places.ts';
import { xOwn } from './state.ts';

const [PINK, VIOLET, PALE] = ['rgb(255,60,200)', 'rgb(40,24,84)', 'rgb(255,214,248)'];
/** The buildings for the landmarks' spots, with the positions of their signs. */
const SPOTS = new Map<string, { name: string; at: Cell }>([
  ['skilift', { name: 'LIFT', at: [0.5, 8.4] }],
  ['marina', { name: 'PIER', at: [0.3, 0] }],
  ['arena', { name: 'ARENA', at: [2, 3.4] }],
]);

/** A sign for each lot and spot that is for sale. */
export function saleSigns(map: FarMap): StaticObject[] {
  const isFree = ({ slot }: XSpot) => !xOwn(map, slot);
  return [
    ...XLOTS.filter(isFree).map(({ u0, v0 }) => board(map, [u0 + 1.5, v0 + 2.2], 'FOR SALE')),
    ...XMARK[map].filter(isFree).flatMap(({ slot, code = '', u0, v0 }) => {
      const spot = SPOTS.get(code);
      return spot ? [board(map, [u0 + spot.at[0], v0 + spot.at[1]], `${spot.name} ${slot % 100}`)] : [];
    }),
  ];
}

function board(map: FarMap, place: Cell, text: string) {
  const draw = map === 'neon' ? drawNeon : drawBoard;
  return objectAt(place, (surface, x, y) => draw(surface, x, y, text), { wide: 60, tall: 50, answers: true });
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
