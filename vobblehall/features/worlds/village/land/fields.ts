import { vAt } from '../../../../../records/worlds/village/grid.ts';
import { type Crop, FIELDS } from '../../../../../records/worlds/village/land.ts';
import type { Cell } from '../../../../../records/worlds/village/layout.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Bounds } from '../../../../map/pictures/cached-layer.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { addSquare, isShown, vR } from '../places.ts';

/** The colours of the earth and its furrows. */
const EARTH: Record<'wheat' | 'soil' | 'snow', readonly [string, string]> = {
  wheat: ['#cfa648', '#b58a34'],
  soil: ['#8f6038', '#74492a'],
  snow: ['#e6ecf5', '#c3cddd'],
};
const FURROWS = [-0.375, -0.125, 0.125, 0.375];

export interface FieldCell {
  u: number;
  v: number;
  crop: Crop;
  /** The index of its field. */
  field: number;
}

/** All cells where crops grow. Gardens and roads interrupt the fields. */
export const fieldCells: readonly FieldCell[] = FIELDS.flatMap(([u0, v0, w, h, crop], field) =>
  Array.from({ length: w * h }, (_, cell) => ({
    u: u0 + (cell % w),
    v: v0 + Math.floor(cell / w),
    crop,
    field,
  })).filter(({ u, v }) => vAt(u, v) === 'f'),
);

const fields = FIELDS.map(([u, v, w, h, crop], index) => ({
  corners: [
    [u, v],
    [u + w, v + h],
  ] as [Cell, Cell],
  earth: crop === 'wheat' ? ('wheat' as const) : ('soil' as const),
  cells: fieldCells.filter(({ field }) => field === index),
}));

/** Draws only the earth, as crops are objects that stand on it. */
export function drawFields(surface: Surface, part: Bounds) {
  for (const { earth, cells, corners } of fields) {
    if (!isShown(part, ...corners)) continue;
    const [ground, furrow] = EARTH[CUR.w === 'snow' ? 'snow' : earth];
    fillCells(surface, cells, 1.24, 'rgba(70,110,30,.35)');
    fillCells(surface, cells, 1.1, furrow);
    fillCells(surface, cells, 1.01, ground);
    surface.beginPath();
    for (const { u, v } of cells)
      for (const aside of FURROWS) addLine(surface, [u - 0.5, v + aside], [u + 0.5, v + aside]);
    surface.strokeStyle = furrow;
    surface.lineWidth = 0.09;
    surface.stroke();
  }
}

function fillCells(surface: Surface, cells: readonly FieldCell[], size: number, colour: string) {
  surface.beginPath();
  for (const { u, v } of cells) addSquare(surface, u, v, size);
  surface.fillStyle = colour;
  surface.fill();
}

function addLine(surface: Surface, from: Cell, to: Cell) {
  surface.moveTo(...vR(...from));
  surface.lineTo(...vR(...to));
}
