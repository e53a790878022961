import type { PlotTile } from '../../../records/city.ts';
import { slot } from '../../core/slot.ts';

/** Height in pixels, and the part of the plot that the base covers. */
const BULK: [code: string, height: number, base?: number][] = [
  ['tent', 20, 0.5],
  ['cabin', 26, 0.55],
  ['house', 34, 0.62],
  ['villa', 30, 0.8],
  ['mansion', 44, 0.86],
  ['penthouse', 80, 0.6],
  ['palace', 72, 0.92],
  ['lemonade', 14, 0.42],
  ['carshop', 30],
  ['coffee', 22, 0.6],
  ['pawn', 26, 0.64],
  ['office', 50, 0.66],
  ['bank', 38, 0.82],
  ['exchange', 100, 0.7],
  ['tree', 24, 0.35],
  ['statue', 18, 0.3],
  ['goldbull', 26, 0.4],
  ['trophy_gold', 30, 0.32],
  ['trophy_silver', 30, 0.32],
  ['trophy_bronze', 30, 0.32],
  ['fountain', 6, 0.5],
  ['pool', 0],
  ['flowers', 0],
  ['helipad', 0],
  ['custom', 26, 0.9],
  ['house3d', 40, 0.9],
];

/** Heights by building code. Features add their buildings when they start. */
export const IH = new Map(BULK.map(([code, height]) => [code, height]));
/** Bases by building code. Without one, a building casts the shadow of half its plot. */
export const IF = new Map(BULK.flatMap(([code, , base]) => (base ? [[code, base]] : [])));

/** The height of the building on a plot. Features whose buildings share a code wrap this. */
export const heightOn = slot(({ item }: Pick<PlotTile, 'item' | 'design'>) => IH.get(item ?? '') ?? 0);
