import { inRoom } from '../../../../art/kit/furnish.ts';
import { type Finish, material, WHITE } from '../../../../art/kit/material.ts';
import type { Model } from '../../../../art/kit/model.ts';
import { LKFLOOR } from '../drawing/floors.ts';
import { CELL } from './heights.ts';

/** The thickness between two storeys. */
const CEILING = 0.25;
/** The height of the ground floor above the grass. */
export const BOARDS = 0.05;

/** The materials of the map's floors. Their boards and tiles fit exactly into a cell. */
const FINISHES: Record<string, Finish> = {
  f_wood: { pattern: 'plank', size: CELL / 8, gloss: 0.25 },
  f_tile: { pattern: 'slab', size: CELL / 3, gloss: 0.4 },
  f_carpet: { pattern: 'rough' },
  f_marble: { pattern: 'slab', size: CELL / 2, gloss: 0.7 },
  f_deck: { pattern: 'plank', size: CELL / 6 },
  f_stone: { pattern: 'stone', size: CELL / 4 },
};

export function buildFloor(model: Model, code: string, isUpper: boolean) {
  const [colour] = LKFLOOR[code] ?? (LKFLOOR.f_wood as readonly [string, string]);
  const finish = material(colour, FINISHES[code] ?? FINISHES.f_wood);
  const half = CELL / 2;
  const height = isUpper ? 0 : BOARDS;
  inRoom(model, () => {
    model.quad(
      [-half, height, half],
      [half, height, half],
      [half, height, -half],
      [-half, height, -half],
      finish,
    );
    model.box([CELL, isUpper ? CEILING : BOARDS, CELL], WHITE, { y: isUpper ? -CEILING - 0.004 : -0.004 });
  });
}
