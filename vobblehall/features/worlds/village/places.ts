import { LAKE } from '../../../../records/village/land.ts';
import { type Cell, VN, VO } from '../../../../records/village/layout.ts';
import type { Part } from '../../../map/pictures/painted-squares.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import type { Point, Surface } from '../../../map/shapes/paint.ts';
import { mR, mRot } from '../../../map/view/turns.ts';
import { VILLAGE } from './state.ts';

/** A cell, or a place between the cells, as the map is turned. */
export function vR(u: number, v: number) {
  return mR(u, v, VN - 1, VN - 1, mRot(VILLAGE));
}

/** Where a cell's middle is seen, in world pixels. */
export function vP(u: number, v: number): Point {
  return onMap(...vR(u, v));
}

function onMap(a: number, b: number): Point {
  return [((a - b) * TW) / 2, ((2 * VO + a + b) * TH) / 2];
}

/** The order from back to front. */
export function vD(u: number, v: number) {
  const [a, b] = vR(u, v);
  return a + b;
}

/** A way as it looks on the turned map. */
export function turnedWay(du: number, dv: number): Cell {
  const [fromU, fromV] = vR(0, 0);
  const [u, v] = vR(du, dv);
  return [u - fromU, v - fromV];
}

/** Which side something shows that looks that way. */
export function facingOf(du: number, dv: number) {
  const [a, b] = turnedWay(du, dv);
  if (Math.abs(a) > Math.abs(b)) return a > 0 ? 'px' : 'nx';
  return b > 0 ? 'pz' : 'nz';
}

/** The map's corners, which are the same on every turn. */
export const CORNERS = cornersAt(0.5);
/** The ground reaches a little over the land around, or a line would shine through. */
export const GROUND = cornersAt(0.55);

function cornersAt(out: number) {
  const [first, last] = [-out, VN - 1 + out];
  return [onMap(first, first), onMap(last, first), onMap(last, last), onMap(first, last)] as const;
}

/** Draws on the ground, where lines get the width that they have there, in cells. */
export function onGround(surface: Surface, draw: () => void) {
  surface.save();
  surface.transform(TW / 2, TH / 2, -TW / 2, TH / 2, 0, VO * TH);
  draw();
  surface.restore();
}

/** Makes a way through cells the current path of the ground. */
export function layOut(surface: Surface, cells: readonly Cell[]) {
  surface.beginPath();
  for (const [u, v] of cells) surface.lineTo(...vR(u, v));
}

/** Adds a round stone, or a square one, to the path. */
export function addRound(surface: Surface, u: number, v: number, size: number) {
  const [a, b] = vR(u, v);
  surface.moveTo(a + size, b);
  surface.arc(a, b, size, 0, 2 * Math.PI);
}

export function addSquare(surface: Surface, u: number, v: number, size: number) {
  const [a, b] = vR(u, v);
  surface.rect(a - size / 2, b - size / 2, size, size);
}

/** A point of the lake: a share of the way from its middle to the shore, which isn't quite round. */
export function onLake(away: number, angle: number): Cell {
  const reach = away * (1 + 0.06 * Math.sin(3 * angle) + 0.04 * Math.cos(5 * angle));
  return [LAKE.u + LAKE.across * reach * Math.cos(angle), LAKE.v + LAKE.down * reach * Math.sin(angle)];
}

/** Whether a part of the map shows anything of the cells between two corners. */
export function isShown({ left, top, right, bottom }: Part, [u0, v0]: Cell, [u1, v1]: Cell) {
  const [[x0, y0], [x1, y1], [x2, y2], [x3, y3]] = [vP(u0, v0), vP(u1, v0), vP(u1, v1), vP(u0, v1)];
  return (
    Math.max(x0, x1, x2, x3) > left - TW &&
    Math.min(x0, x1, x2, x3) < right + TW &&
    Math.max(y0, y1, y2, y3) > top - TH &&
    Math.min(y0, y1, y2, y3) < bottom + TH
  );
}
