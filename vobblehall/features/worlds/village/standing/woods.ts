/*
 * Grows the village's woods from hashes and noise of each cell instead of a stored list, and adds
 * the orchard from fixed cells. Cells that are occupied or part of a clearing are left out first,
 * then `growAt` gives each remaining cell between zero and three trees. All of them become objects
 * through `treeAt`.
 */
import { vAt } from '../../../../../records/worlds/village/grid.ts';
import { type Cell, VN, VO } from '../../../../../records/worlds/village/layout.ts';
import type { StaticObject } from '../../../../map/buildings/static-objects.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { gNoise, hsh } from '../../../../map/plots/hash.ts';
import { tree } from '../../../../map/shapes/trees.ts';
import { objectAt } from '../places.ts';
import { isClearing, ORCHARD } from './clearings.ts';

/** The shapes to draw until the sprites are loaded. */
const SHAPES = new Map([
  ['t_pine', 1],
  ['t_bush', 2],
]);

export function treeThings(): StaticObject[] {
  // Numbers cells column by column: index VN + 2 becomes u 1, v 2.
  const cells = Array.from({ length: VN * VN }, (_, cell): Cell => [Math.floor(cell / VN), cell % VN]);
  const orchard = ORCHARD.map((cell) => treeAt(cell, 'tree', 0.95));
  return [...cells.filter(([u, v]) => !vAt(u, v) && !isClearing(u, v)).flatMap(growAt), ...orchard];
}

function treeAt(cell: Cell, code: string, scale: number) {
  const draw: Parameters<typeof objectAt>[1] = (surface, x, y) => {
    if (!spr(surface, code, x, y, scale)) tree(surface, x, y, SHAPES.get(code), scale);
  };
  return objectAt(cell, draw, { wide: 24, tall: 60 });
}

function growAt([u, v]: Cell): StaticObject[] {
  const h = hsh(VO + u, VO + v);
  const thickness = gNoise(1.6 * u, 1.6 * v);
  // Shifts a tree off the middle of its cell by at most 0.35 either way, which hides the grid.
  // Another index gives another shift, so trees sharing a cell spread out.
  const place = (index: number): Cell => [
    u + (hsh(u + index, 3 * v) % 70) / 100 - 0.35,
    v + (hsh(5 * u, v + index) % 70) / 100 - 0.35,
  ];
  const size = 0.8 + 0.06 * (h % 5);
  if ((thickness > 0.56 && h < 700) || h < 45) {
    const code = thickness > 0.66 ? 't_pine' : h % 3 ? 't_round' : 'tree';
    // More trees deeper in the woods.
    const count = 1 + Math.floor(Math.max(0, thickness - 0.56) * 22);
    // Noise of 0.62 gives 1 + floor(1.32) = 2 trees, and the limit of three is reached at about
    // 0.65. Each further tree is 8% smaller.
    return Array.from({ length: Math.min(3, count) }, (_, index) =>
      treeAt(place(7 * index), (h + index) % 4 ? code : 't_round', size * (1 - 0.08 * index)),
    );
  }
  if (h % 23 === 0) return [treeAt(place(0), 't_bush', 0.9)];
  // True for the two outermost rows and columns, which get extra trees where the woods are thin.
  const isEdge = Math.min(u, v, VN - 1 - u, VN - 1 - v) < 2;
  return isEdge && h % 3 ? [treeAt(place(0), h % 2 ? 't_pine' : 't_round', 0.85 + 0.08 * (h % 4))] : [];
}
