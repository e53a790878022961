/*
 * Keeps the village's pastures as rectangles of cells and works out from them which cells are
 * pasture, where the fence rails stand and where an animal grazes. The table is the single source
 * for all three, so moving or resizing an entry moves its fence and its animals too. Open pastures
 * still count as pasture but get no rails.
 */
import type { Cell } from '../../../../../records/worlds/village/layout.ts';
import type { StaticObject } from '../../../../map/buildings/static-objects.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { drawFacing, objectAt } from '../places.ts';

export interface Pasture {
  /** The prefix of its animals' sprites, and their number. */
  animal: string;
  count: number;
  /** Its first cell, its columns and its rows. */
  u: number;
  v: number;
  w: number;
  h: number;
  /** Set for pastures without a fence. */
  isOpen?: true;
}

export const PASTURES: readonly Pasture[] = [
  { animal: 'an_cow', count: 6, u: 43, v: 9, w: 5, h: 5 },
  { animal: 'an_sheep', count: 8, u: 9, v: 27, w: 7, h: 4 },
  { animal: 'an_horse', count: 3, u: 25, v: 53, w: 4, h: 4 },
  { animal: 'an_pig', count: 4, u: 15, v: 58, w: 6, h: 1 },
  { animal: 'an_hen', count: 6, u: 55, v: 12, w: 3, h: 2, isOpen: true },
  { animal: 'an_hen', count: 5, u: 7, v: 58, w: 3, h: 1, isOpen: true },
];

export function isPasture(u: number, v: number) {
  // The far sides are exclusive: the cows at u 43 with 5 columns cover 43 to 47, and 48 is
  // outside.
  return PASTURES.some((one) => u >= one.u && u < one.u + one.w && v >= one.v && v < one.v + one.h);
}

export function pastureFences(): StaticObject[] {
  // Cells are centred on whole numbers, so rails sit half a cell outside the first and last ones.
  // A pasture of 5×5 gets 20 rails.
  return PASTURES.filter(({ isOpen }) => !isOpen).flatMap(({ u, v, w, h }) => [
    ...line(w).flatMap((along) => [rails([u + along, v - 0.5], 0), rails([u + along, v + h - 0.5], 0)]),
    ...line(h).flatMap((along) => [rails([u - 0.5, v + along], 1), rails([u + w - 0.5, v + along], 1)]),
  ]);
}

function line(length: number) {
  return Array.from({ length }, (_, along) => along);
}

function rails(cell: Cell, quarters: number) {
  return objectAt(cell, (surface, x, y) => drawFacing(surface, 'k_wfence', x, y, quarters), { tall: 20 });
}

/** The place that an animal reaches after a number of moves. */
export function grazingPlace({ u, v, w, h }: Pasture, animal: number, moves: number): Cell {
  const [across, down] = [hsh(17 * animal + u, moves), hsh(moves + v, 31 * animal)];
  // For hashes from 0 to 1000, the margins keep animals 0.35 cells inside the fence: cows stay
  // between u 42.85 and 47.15, with rails at 42.5 and 47.5.
  return [u - 0.15 + ((w - 0.7) * across) / 1000, v - 0.15 + ((h - 0.7) * down) / 1000];
}
