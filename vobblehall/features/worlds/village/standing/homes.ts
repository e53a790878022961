import { type Cell, type VillageLot, vLots } from '../../../../../records/worlds/village/layout.ts';
import type { VillageHome } from '../../../../../records/worlds/village/village.ts';
import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import type { StaticObject } from '../../../../map/buildings/static-objects.ts';
import type { Point, Surface } from '../../../../map/shapes/paint.ts';
import { drawBoard } from '../../surroundings/board.ts';
import { drawFacing, moverAt, objectAt, quartersOnScreen, vD, vP } from '../places.ts';
import { drawHomeWork, homeOf } from '../state.ts';

/** The sprite of each size, its scale, the height of its roof, and its chimney from the front and from behind. */
export const HOUSES = {
  S: { code: 'v_cottage', scale: 1.45, roof: 52, chimney: [11.5, 22, -11.7, 18.5] },
  M: { code: 'v_farmhouse', scale: 1.45, roof: 64, chimney: [3.4, 30, -3.4, 21] },
  L: { code: 'v_manor', scale: 1.55, roof: 78, chimney: [10, 32, -10, 25.6] },
} as const;

export function homeThings(): StaticObject[] {
  return vLots().flatMap((lot) => [houseOf(lot), ...fencesOf(lot)]);
}

/** Homes face their lane. */
function sideOf({ dir }: VillageLot) {
  return dir < 0 ? 0 : 2;
}

function houseOf(lot: VillageLot) {
  const { size, hu, hv } = lot;
  const { code, scale } = HOUSES[size];
  const work = homeOf(lot.id)?.work;
  const draw = (surface: Surface, x: number, y: number) =>
    (work && drawHomeWork(surface, work, x, y, quartersOnScreen(sideOf(lot)))) ||
    drawFacing(surface, code, x, y, sideOf(lot), scale);
  return objectAt([hu, hv], draw, { nearer: 0.2, tall: work ? 200 : 110, answers: true });
}

/** The fence around a lot, with a gap at the door. */
function fencesOf({ u0, w, v0, v1, hu, dir }: VillageLot) {
  const middle = vD(u0 + (w - 1) / 2, (v0 + v1) / 2);
  const lane = dir < 0 ? v1 + 0.5 : v0 - 0.5;
  const along = (cell: Cell, quarters: number) =>
    objectAt(cell, (surface, x, y) => drawFacing(surface, 'k_fence', x, y, quarters), {
      nearer: vD(...cell) < middle ? -0.1 : 0.1,
      tall: 20,
    });
  const columns = Array.from({ length: w }, (_, column) => u0 + column);
  const rows = Array.from({ length: v1 - v0 + 1 }, (_, row) => v0 + row);
  return [
    ...columns.flatMap((u) =>
      [v0 - 0.5, v1 + 0.5].flatMap((v) => (v === lane && u === hu ? [] : [along([u, v], 0)])),
    ),
    ...rows.flatMap((v) => [u0 - 0.5, u0 + w - 0.5].map((u) => along([u, v], 1))),
  ];
}

/** Drawn among the moving objects, as they hide people behind them. */
export function saleSigns(): Moving[] {
  return boards().map((board) => moverAt(...board));
}

/** The same signs, for taps. */
export function saleBoards(): StaticObject[] {
  return boards().map((board) => objectAt(...board));
}

function boards() {
  return vLots().flatMap(({ id, hu, cv, dir }) => {
    const home = homeOf(id);
    const text = home && offerOf(home);
    if (!text) return [];
    const draw = (surface: Surface, x: number, y: number) => drawBoard(surface, x, y, text, 0.54);
    return [[[hu + 0.95, cv + 0.68 * dir], draw, { nearer: 0.15, answers: true }] as const];
  });
}

/** Homes that are only sold by their deed have no sign. */
function offerOf({ owner, ask, deed }: VillageHome) {
  if (ask) return `SALE ${Math.round(ask / 1000)}K`;
  return owner || deed ? '' : 'FOR SALE';
}

/** Where smoke rises from a home, in world pixels. */
export function chimneyOf(lot: VillageLot): Point {
  const { chimney, scale } = HOUSES[lot.size];
  const quarters = quartersOnScreen(sideOf(lot));
  const [aside, up] = quarters < 2 ? [chimney[0], chimney[1]] : [chimney[2], chimney[3]];
  const [x, y] = vP(lot.hu, lot.hv);
  return [x + scale * (quarters % 2 ? -aside : aside), y - scale * up];
}
