import type { MyZezoCell } from '../../../../records/worlds/my-zezo/city.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { requestPicture } from '../../../map/pictures/sprites.ts';
import { hsh } from '../../../map/plots/hash.ts';
import { IH } from '../../../map/shapes/bulk.ts';
import { drawItem } from '../../../map/shapes/items.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { land } from './places.ts';

/** Trees that are drawn as a group, as a single one would look lost on its tile. */
const GROVES = new Map<string, readonly [count: number, size: number]>([
  ['tree', [3, 1.05]],
  ['t_round', [3, 0.95]],
  ['t_pine', [4, 1.05]],
  ['t_palm', [3, 1.2]],
  ['t_bush', [6, 1.15]],
]);
/** The positions of the trees, as fractions of the tile's width and height. */
const PLACES = [
  [0.02, -0.26],
  [-0.24, -0.06],
  [0.25, -0.02],
  [-0.04, 0.06],
  [0.1, 0.24],
  [-0.16, 0.2],
] as const;
const SCALES = new Map([
  ['flowers', 1.25],
  ['pool', 1.15],
  ['k_fountain', 1.1],
  ['k_lantern', 1.2],
  ['k_bench', 1.4],
]);

export function heightOf(code: string) {
  return (IH.get(code) ?? 40) + 40;
}

/** Draws the building of a tile, whose middle is at (left, top). */
export function drawBuilding(surface: Surface, [x, y, code, facing]: MyZezoCell, left: number, top: number) {
  const grove = GROVES.get(code);
  if (grove) drawGrove(surface, code, grove, hsh(x, y), left, top);
  else drawCode(surface, code, facing, left, top);
}

function drawCode(surface: Surface, code: string, facing: number, left: number, top: number) {
  requestPicture(code);
  if (land().drawFacing(surface, code, left, top, facing, SCALES.get(code))) return;
  drawItem(surface, code, left, top);
}

function drawGrove(
  surface: Surface,
  code: string,
  [count, size]: readonly [number, number],
  h: number,
  left: number,
  top: number,
) {
  const places = PLACES.slice(0, count).toSorted(([, one], [, other]) => one - other);
  for (const [index, [across, down]] of places.entries()) {
    const sway = ((h * (index + 3)) % 9) - 4;
    const grown = size * (0.92 + 0.04 * ((h + index) % 5));
    const place = [left + 64 * across + sway, top + 32 * down + 4 + sway / 3] as const;
    if (!spr(surface, code, ...place, grown)) drawItem(surface, 'tree', ...place);
  }
}
