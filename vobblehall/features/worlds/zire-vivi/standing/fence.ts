import { PARK_SIDE } from '../../../../../records/worlds/zire-vivi/ground.ts';
import { drawTurned } from '../../../../map/buildings/buildings.ts';
import type { StaticObject } from '../../../../map/buildings/static-objects.ts';
import { litc, type Rgb } from '../../../../map/light/colours.ts';
import { drawCached } from '../../../../map/pictures/cached-sprites.ts';
import { area, bar, line, type Surface } from '../../../../map/shapes/paint.ts';
import type { Cell } from '../../rotatable-grid.ts';
import { facingOf, objectAt } from '../places.ts';

const GREEN: Rgb = [38, 92, 74];
const GOLD: Rgb = [238, 186, 72];
const STONE: Rgb = [226, 214, 190];
/** The gap for the gate, in cells. */
const GATE_GAP = [23, 25] as const;

/** The cache key of a piece. Cached pictures hide people who walk behind them. */
const PIECE = { box: { left: -19, top: -30, width: 38, height: 42 } };

export function fencePieces(): StaticObject[] {
  const [low, high] = [-0.5, PARK_SIDE - 0.5];
  return Array.from({ length: PARK_SIDE }, (_, cell) => {
    const pieces = [pieceAt([cell, low], 1, 0), pieceAt([low, cell], 0, 1), pieceAt([high, cell], 0, 1)];
    return cell >= GATE_GAP[0] && cell < GATE_GAP[1] ? pieces : [...pieces, pieceAt([cell, high], 1, 0)];
  }).flat();
}

function pieceAt(cell: Cell, du: number, dv: number) {
  const isMirrored = facingOf(du, dv).endsWith('z');
  const draw = (surface: Surface, x: number, y: number) =>
    drawTurned(surface, x, Number(isMirrored), () => drawCached(surface, PIECE, PIECE.box, x, y, paintPiece));
  return objectAt(cell, draw, { wide: 20, tall: 32 });
}

function paintPiece(surface: Surface, x: number, y: number) {
  const [green, gold] = [litc(GREEN, 1), litc(GOLD, 1)];
  const at = (share: number, up: number) => [x - 16 + 32 * share, y - 8 + 16 * share - up] as const;
  line(surface, 'rgba(20,40,10,.25)', 3, at(0, -1.5), at(1, -1.5));
  for (const up of [3.5, 11]) line(surface, green, 1.2, at(0, up), at(1, up));
  for (let rod = 1; rod < 8; rod++) {
    const [left, foot] = at(rod / 8, 0);
    bar(surface, green, left - 0.45, foot - 13, 0.9, 12.6);
    bar(surface, gold, left - 0.6, foot - 14.4, 1.2, 1.6);
  }
  const [left, foot] = at(0, 0);
  bar(surface, litc(STONE, 0.82), left - 2.4, foot - 15, 2.4, 16.4);
  bar(surface, litc(STONE, 1), left, foot - 15, 2.4, 16.4);
  area(surface, gold, [left - 3, foot - 15], [left, foot - 19], [left + 3, foot - 15], [left, foot - 13.8]);
}
