import type { Item } from '../../../../records/houses/house-design.ts';
import { pieceOf } from '../../../../records/houses/pieces.ts';
import { lamplit } from '../../../map/buildings/custom-house/house-cells.ts';
import type { Rgb } from '../../../map/light/colours.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { requestPicture, SPR } from '../../../map/pictures/sprites.ts';
import { drawCarShape } from '../../../map/shapes/car.ts';
import { bar, line, type Surface, spot } from '../../../map/shapes/paint.ts';
import { at } from '../drawing/grid.ts';
import { drawPainted } from '../drawing/painted.ts';
import { block, scaleOf } from '../drawing/solid.ts';
import { pictureOf } from '../drawing/things.ts';

/** The map's own pictures for garden pieces, which are loaded already, with their size in cells. */
const PICTURES: Record<string, readonly [picture: string, scale: number]> = {
  tree: ['tree', 3],
  t_pine: ['t_pine', 3.2],
  t_palm: ['t_palm', 3.2],
  t_bush: ['t_bush', 2.6],
  d_planter: ['d_planter', 1.2],
  d_bench: ['d_bench', 1.4],
  fountain: ['fountain', 1.6],
  pool: ['pool', 2.2],
  d_playground: ['d_playground', 1.6],
  d_gazebo: ['d_gazebo', 1.6],
  d_sculpture: ['d_sculpture', 1.6],
  lamp: ['lamp', 3],
};
const CAR_SIZE = 4.4;
const FENCE: Rgb = [250, 246, 238];
const HEDGE: Rgb = [70, 142, 48];
const SOIL: Rgb = [132, 84, 50];
const FLOWERS: Rgb[] = [
  [236, 92, 84],
  [255, 206, 84],
  [176, 116, 214],
];
const FACINGS = ['pz', 'px', 'nz', 'nx'];
/** The scale from which the pictures of smaller things are loaded. */
const DETAIL_SCALE = 0.3;

type Shape = (surface: Surface, x: number, y: number, item: Item) => void;

/** Simple shapes for smaller things, drawn when zoomed out. */
const SHAPES: Record<string, Shape> = {
  g_car(surface, x, y, [, , , turn = 0, , colour = '']) {
    surface.save();
    surface.translate(x, y);
    surface.scale(CAR_SIZE, CAR_SIZE);
    drawCarShape(surface, 0, 0, colour, turn > 1);
    surface.restore();
  },
  d_hedge(surface, _x, _y, [column, row, , turn = 0]) {
    const isAcross = turn > 1;
    const side = isAcross
      ? [column + 0.3, row, column + 0.7, row + 1]
      : [column, row + 0.3, column + 1, row + 0.7];
    block(surface, HEDGE, side as [number, number, number, number], [0, 22]);
  },
  flowers(surface, _x, _y, [column, row]) {
    block(surface, SOIL, [column + 0.06, row + 0.06, column + 0.94, row + 0.94], [0, 4]);
    for (let plant = 0; plant < 16; plant++) {
      const [x, y] = at(column + 0.2 + 0.2 * (plant % 4), row + 0.2 + 0.2 * Math.floor(plant / 4), 9);
      spot(surface, lamplit(HEDGE, 1), x, y + 3, 5, 4);
      spot(surface, lamplit(FLOWERS[Math.floor(plant / 4)] ?? FENCE, 1), x, y, 3.4, 3);
    }
  },
  g_tramp(surface, x, y) {
    spot(surface, lamplit([44, 92, 160], 1), x, y - 8, 27, 13);
    spot(surface, lamplit([30, 34, 44], 1), x, y - 8, 21, 10);
  },
  g_bbq(surface, x, y) {
    bar(surface, lamplit([70, 66, 66], 1), x - 2, y - 14, 4, 14);
    spot(surface, lamplit([70, 66, 66], 1), x, y - 18, 11, 8);
    spot(surface, lamplit([214, 84, 40], 1), x, y - 20, 8, 4);
  },
  g_sunbed(surface, _x, _y, [column, row]) {
    block(surface, [245, 240, 228], [column + 0.15, row + 0.3, column + 0.95, row + 0.7], [3, 8]);
  },
  g_fence(surface, _x, _y, [column, row, , turn = 0]) {
    const [u, v] = [column + 0.5, row + 0.5];
    const on = (share: number, up: number) => (turn > 1 ? at(u, row + share, up) : at(column + share, v, up));
    for (const up of [7, 14]) line(surface, lamplit(FENCE, 0.92), 3, on(0, up), on(1, up));
    for (let post = 0; post < 5; post++)
      line(surface, lamplit(FENCE, 1), 4, on(post / 5, 0), on(post / 5, 19));
  },
};
/** Whether an atlas page has any of these pictures. */
export function isPlantedFrom(page: number) {
  const codes = [...Object.values(PICTURES).map(([picture]) => picture), 'car_suv_pz', 'fk_g_bbq'];
  return codes.some((picture) => SPR.m.get(picture)?.p === page);
}

/** Draws a garden piece on the map. Furniture would be too small to see. */
export function drawInTown(surface: Surface, item: Item) {
  const [column, row, code, turn = 0, model, colour] = item;
  if (pieceOf(code)?.kind !== 'garden') return;
  const [x, y] = at(column + 0.5, row + 0.5);
  const own =
    PICTURES[code] ?? (code === 'g_car' && !colour && [`car_${model ?? 'suv'}_${FACINGS[turn]}`, CAR_SIZE]);
  if (own) {
    spr(surface, own[0], x, y, own[1]);
    return;
  }
  const picture = pictureOf(item) ?? '';
  if (scaleOf(surface) > DETAIL_SCALE) requestPicture(picture);
  const isDrawn = colour
    ? isPageLoaded(picture) && drawPainted(surface, picture, colour, x, y)
    : spr(surface, picture, x, y);
  if (!isDrawn) SHAPES[code]?.(surface, x, y, item);
}

function isPageLoaded(picture: string) {
  const page = SPR.m.get(picture)?.p ?? -1;
  return Boolean(SPR.D[page]);
}
