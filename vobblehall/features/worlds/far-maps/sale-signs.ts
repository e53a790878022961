import { type FarMap, XLOTS, XMARK } from '../../../../records/far-maps/layout.ts';
import type { Thing } from '../../../map/buildings/standing-things.ts';
import { litc, type Rgb } from '../../../map/light/colours.ts';
import { bar, type Surface, spot } from '../../../map/shapes/paint.ts';
import type { Cell } from '../turning-grid.ts';
import { thingAt } from './places.ts';
import { xOwn } from './state.ts';

/** How a board looks: its edge, its face and its letters. */
interface Board {
  edge: Rgb;
  face: Rgb;
  letters: Rgb;
}

const BOARDS: Record<FarMap, Board> = {
  snow: { edge: [179, 39, 45], face: [255, 250, 240], letters: [179, 39, 45] },
  // Neither is any darker at night.
  neon: { edge: [255, 60, 200], face: [40, 24, 84], letters: [255, 214, 248] },
};
/** What can be built on a landmark's spot, and where its board stands on it. */
const SPOTS = new Map<string, { name: string; at: Cell }>([
  ['skilift', { name: 'LIFT', at: [0.5, 8.4] }],
  ['marina', { name: 'PIER', at: [0.3, 0] }],
  ['arena', { name: 'ARENA', at: [2, 3.4] }],
]);

/** A board on every lot and spot that is still free. */
export function saleSigns(map: FarMap): Thing[] {
  const isFree = ({ slot }: { slot: number }) => !xOwn(map, slot);
  return [
    ...XLOTS.filter(isFree).map(({ u0, v0 }) => board(map, [u0 + 1.5, v0 + 2.2], 'FOR SALE')),
    ...XMARK[map].filter(isFree).flatMap(({ slot, code = '', u0, v0 }) => {
      const spot = SPOTS.get(code);
      return spot ? [board(map, [u0 + spot.at[0], v0 + spot.at[1]], `${spot.name} ${slot % 100}`)] : [];
    }),
  ];
}

function board(map: FarMap, place: Cell, text: string) {
  const { edge, face, letters } = BOARDS[map];
  const colour = (rgb: Rgb) => (map === 'neon' ? `rgb(${rgb})` : litc(rgb, 1));
  const draw = (surface: Surface, x: number, y: number) => {
    surface.font = '800 11px "DM Sans", sans-serif';
    const width = 14 + 7.2 * text.length;
    spot(surface, 'rgba(20,40,80,.25)', x + 5, y + 1, 0.45 * width, 4);
    for (const side of [-0.32, 0.32])
      bar(surface, colour([110, 74, 46]), x + side * width - 1.5, y - 22, 3, 23);
    bar(surface, colour(edge), x - width / 2 - 1.5, y - 39.5, width + 3, 20);
    bar(surface, colour(face), x - width / 2, y - 38, width, 17);
    if (map === 'snow') bar(surface, litc([255, 255, 255], 1), x - width / 2 - 2, y - 42, width + 4, 3);
    surface.fillStyle = colour(letters);
    surface.textAlign = 'center';
    surface.fillText(text, x, y - 25.5);
  };
  return thingAt(place, draw, { wide: 60, tall: 50 });
}
