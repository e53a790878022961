import { LAKE } from '../../../../records/worlds/village/land.ts';
import { type Cell, VN, VO } from '../../../../records/worlds/village/layout.ts';
import type { Bounds } from '../../../map/pictures/cached-layer.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { rotatableGrid } from '../rotatable-grid.ts';
import { VILLAGE } from './state.ts';

export const {
  turned: vR,
  project: vP,
  depth: vD,
  rotatedDirection,
  facingOf,
  cornersAt,
  onGround,
  layOut,
  objectAt,
  moverAt,
  quartersOnScreen,
  drawFacing,
} = rotatableGrid(VILLAGE, VO, VN);

export const CORNERS = cornersAt(0.5);
/** The ground overlaps the land around it, as there would be a visible seam. */
export const GROUND = cornersAt(0.55);

export function addRound(surface: Surface, u: number, v: number, size: number) {
  const [a, b] = vR(u, v);
  surface.moveTo(a + size, b);
  surface.arc(a, b, size, 0, 2 * Math.PI);
}

export function addSquare(surface: Surface, u: number, v: number, size: number) {
  const [a, b] = vR(u, v);
  surface.rect(a - size / 2, b - size / 2, size, size);
}

/** Converts a direction, and a distance of 0 (the middle) to 1 (the shore), to a cell. */
export function onLake(away: number, angle: number): Cell {
  const reach = away * (1 + 0.06 * Math.sin(3 * angle) + 0.04 * Math.cos(5 * angle));
  return [LAKE.u + LAKE.across * reach * Math.cos(angle), LAKE.v + LAKE.down * reach * Math.sin(angle)];
}

/** Whether a part of the map shows any cell between two corners. */
export function isShown({ left, top, right, bottom }: Bounds, [u0, v0]: Cell, [u1, v1]: Cell) {
  const [[x0, y0], [x1, y1], [x2, y2], [x3, y3]] = [vP(u0, v0), vP(u1, v0), vP(u1, v1), vP(u0, v1)];
  return (
    Math.max(x0, x1, x2, x3) > left - TW &&
    Math.min(x0, x1, x2, x3) < right + TW &&
    Math.max(y0, y1, y2, y3) > top - TH &&
    Math.min(y0, y1, y2, y3) < bottom + TH
  );
}
