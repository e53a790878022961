import { slot } from '../../core/slot.ts';
import { DAYENV, inLight } from '../light/light.ts';
import {
  drawBank,
  drawCarShop,
  drawCoffee,
  drawLemonade,
  drawOffice,
  drawPawn,
  drawStockExchange,
} from './businesses.ts';
import { drawFootpath } from './footpath.ts';
import { drawFlowers, drawFountain, drawHelipad, drawPool } from './gardens.ts';
import {
  drawCabin,
  drawHouse,
  drawMansion,
  drawPalace,
  drawPenthouse,
  drawTent,
  drawVilla,
} from './homes.ts';
import { drawGoldBull, drawStatue, drawTrophy } from './monuments.ts';
import { type Surface, slab } from './paint.ts';
import { tree } from './trees.ts';

/** Variants, so that a row of flower beds isn't uniform. */
export const BEDS = ['flowers', 'flowers_path', 'flowers_tree'] as const;

const SHAPES = new Map<string, (surface: Surface, x: number, y: number) => void>([
  ['tent', drawTent],
  ['cabin', drawCabin],
  ['house', drawHouse],
  ['villa', drawVilla],
  ['mansion', drawMansion],
  ['penthouse', drawPenthouse],
  ['palace', drawPalace],
  ['lemonade', drawLemonade],
  ['carshop', drawCarShop],
  ['coffee', drawCoffee],
  ['pawn', drawPawn],
  ['office', drawOffice],
  ['bank', drawBank],
  ['exchange', drawStockExchange],
  ['tree', (surface, x, y) => tree(surface, x, y)],
  ...BEDS.map((code) => [code, drawFlowers] as const),
  ['fountain', drawFountain],
  ['pool', drawPool],
  ['helipad', drawHelipad],
  [
    'path',
    (surface, x, y) => {
      slab(surface, '#7cc447', x, y, 1);
      drawFootpath(surface, x, y, []);
    },
  ],
  ['statue', drawStatue],
  ['goldbull', drawGoldBull],
  ['trophy_gold', drawTrophy([245, 197, 66])],
  ['trophy_silver', drawTrophy([205, 212, 222])],
  ['trophy_bronze', drawTrophy([205, 127, 60])],
]);

/** Draws a building by its code. Unknown codes draw nothing. */
export const drawItem = slot(drawShape);

/** Never uses a sprite. */
export function drawShape(surface: Surface, code: string, x: number, y: number): void {
  SHAPES.get(code)?.(surface, x, y);
}

/** Draws a building at the origin, in the light of noon. */
export function iconItem(surface: Surface, code: string): void {
  inLight(DAYENV, () => drawShape(surface, code, 0, 0));
}
