import type { Item } from '../../../../records/houses/house-design.ts';
import { pieceOf } from '../../../../records/houses/pieces.ts';
import { litc, type Rgb } from '../../../map/light/colours.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { SPR } from '../../../map/pictures/sprites.ts';
import { drawCarShape } from '../../../map/shapes/car.ts';
import { bar, type Surface, spot } from '../../../map/shapes/paint.ts';
import { at } from '../drawing/grid.ts';

/** Gardens in town are planted with the city's own pictures, which are there already. How large, in cells. */
const PICTURES: Record<string, readonly [picture: string, scale: number]> = {
  tree: ['tree', 3],
  t_pine: ['t_pine', 3.2],
  t_palm: ['t_palm', 3.2],
  t_bush: ['t_bush', 2.6],
  flowers: ['flowers', 1.6],
  d_hedge: ['d_hedge', 1],
  d_planter: ['d_planter', 1.2],
  d_bench: ['d_bench', 1.4],
  fountain: ['fountain', 1.6],
  pool: ['pool', 2.2],
  d_playground: ['d_playground', 1.6],
  d_gazebo: ['d_gazebo', 1.6],
  d_sculpture: ['d_sculpture', 1.6],
  lamp: ['lamp', 3],
};
const CAR = '#d8dde2';
const CAR_SIZE = 2.6;

type Shape = (surface: Surface, x: number, y: number, item: Item) => void;

/** What the city has no pictures of. */
const SHAPES: Record<string, Shape> = {
  g_car(surface, x, y, [, , , turn = 0, , colour = CAR]) {
    surface.save();
    surface.translate(x, y);
    surface.scale(CAR_SIZE, CAR_SIZE);
    drawCarShape(surface, 0, 0, colour, turn > 1);
    surface.restore();
  },
  g_tramp(surface, x, y) {
    spot(surface, litc([44, 92, 160], 1), x, y - 8, 27, 13);
    spot(surface, litc([30, 34, 44], 1), x, y - 8, 21, 10);
  },
  g_bbq: box([52, 52, 58], 16, 26),
  g_sunbed: box([245, 240, 228], 36, 9),
  g_fence: box([250, 246, 238], 44, 16),
};

function box(colour: Rgb, width: number, height: number): Shape {
  return (surface, x, y) => bar(surface, litc(colour, 1), x - width / 2, y - height, width, height);
}

/** Whether some of these pictures are on a page. */
export function isPlantedFrom(page: number) {
  return Object.values(PICTURES).some(([picture]) => SPR.m.get(picture)?.p === page);
}

/** Draws something of a garden as it is seen in town. Furniture is too small there to be seen at all. */
export function drawInTown(surface: Surface, item: Item) {
  const [column, row, code] = item;
  if (pieceOf(code)?.kind !== 'garden') return;
  const [x, y] = at(column + 0.5, row + 0.5);
  const [picture, scale] = PICTURES[code] ?? [];
  if (!picture || !spr(surface, picture, x, y, scale)) SHAPES[code]?.(surface, x, y, item);
}
