import { LAKE, LN, LNU, LO } from '../../../../records/worlds/lakes/layout.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import type { Point, Surface } from '../../../map/shapes/paint.ts';

/** Converts a cell to world pixels. Fractions are between cells. */
export function lkP(u: number, v: number): Point {
  return [((u - v) * TW) / 2, ((2 * LO + u + v) * TH) / 2];
}

export const CORNERS = [
  lkP(-0.5, -0.5),
  lkP(LNU - 0.5, -0.5),
  lkP(LNU - 0.5, LN - 0.5),
  lkP(-0.5, LN - 0.5),
] as const;

/** Makes a path through cells the current one. */
export function tracePath(surface: Surface, ...cells: (readonly [u: number, v: number])[]) {
  surface.beginPath();
  for (const [index, [u, v]] of cells.entries()) {
    const [x, y] = lkP(u, v);
    if (index) surface.lineTo(x, y);
    else surface.moveTo(x, y);
  }
}

/** Makes the shore the current path, enlarged by `scale`. */
export function traceLake(surface: Surface, scale: number) {
  const shore = Array.from({ length: 72 }, (_, step) => {
    const angle = (step / 36) * Math.PI;
    const reach = scale * (1 + 0.05 * Math.sin(3 * angle) + 0.035 * Math.cos(5 * angle));
    return [
      LAKE.u + LAKE.across * reach * Math.cos(angle),
      LAKE.v + LAKE.down * reach * Math.sin(angle),
    ] as const;
  });
  tracePath(surface, ...shore);
  surface.closePath();
}

/** Converts a direction, and a distance of 0 (the middle) to 1 (the shore), to world pixels. */
export function onLake(away: number, angle: number) {
  return lkP(LAKE.u + away * LAKE.across * Math.cos(angle), LAKE.v + away * LAKE.down * Math.sin(angle));
}
