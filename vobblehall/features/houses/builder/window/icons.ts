import type { Item } from '../../../../../records/houses/house-design.ts';
import { type Piece, pieceOf } from '../../../../../records/houses/pieces.ts';
import { rgb } from '../../../../map/light/colours.ts';
import { DAYENV, inLight } from '../../../../map/light/light.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { itemIcon } from '../../../../panel/item-tile.ts';
import { el } from '../../../../shared/elements.ts';
import { lkFloor } from '../../drawing/floors.ts';
import { STOREY } from '../../drawing/grid.ts';
import { pictureOf } from '../../drawing/things.ts';
import { drawWall } from '../../drawing/walls.ts';

/** A piece to choose, or one of its models. */
export interface Choice extends Pick<Piece, 'code' | 'name' | 'cost' | 'level'> {
  model?: string;
  /** A heading in front of it. */
  heading?: string;
}

const [WIDTH, HEIGHT] = [128, 96];
const PLASTER = rgb('#f1ebe0');

export function iconOf({ code, model }: Choice) {
  const kind = pieceOf(code)?.kind;
  if (kind === 'furn' || kind === 'garden') {
    const item: Item = [0, 0, code, 0, model ?? null];
    return itemIcon(pictureOf(item) ?? code);
  }
  return paintIcon((surface) => (kind === 'floor' ? drawFloor(surface, code) : drawOpening(surface, code)));
}

function paintIcon(draw: (surface: Surface) => void) {
  const icon = el('canvas');
  Object.assign(icon, { width: WIDTH, height: HEIGHT });
  const surface = icon.getContext('2d');
  if (surface) inLight(DAYENV, () => draw(surface));
  return icon;
}

function drawFloor(surface: Surface, code: string) {
  surface.translate(WIDTH / 2, 18);
  surface.scale(0.95, 0.95);
  for (const [x, y] of [
    [0, 0],
    [1, 0],
    [0, 1],
    [1, 1],
  ] as const)
    lkFloor(surface, [x, y, code], 0);
}

function drawOpening(surface: Surface, opening: string) {
  surface.translate(42, 62);
  surface.scale(1.35, 1.1);
  const corners = [false, false] as const;
  drawWall(surface, [0, 0, 'h'], {
    ...{ height: 0.95 * STOREY, base: 0, colour: PLASTER },
    opening,
    corners,
  });
}
