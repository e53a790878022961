import type { Material } from './material.ts';
import type { Model, Point } from './model.ts';

export interface Hull {
  readonly length: number;
  readonly beam: number;
  readonly side: number;
  /** Additional height of the rail at the bow. */
  readonly bow: number;
  /** Width of the stern, as a share of the beam. */
  readonly stern: number;
  /** Bands of paint from the water line upwards. `top` is a share of the side's height. */
  readonly bands: readonly { top: number; paint: Material }[];
  readonly deck: Material;
  /** Depth of the deck below the rail. */
  readonly rail: number;
}

const STATIONS = 28;
const WATER_LINE_WIDTH = 0.82;
const RAKE = 0.09;

/** Draws a boat above the water line. It faces +x. */
export function drawHull(model: Model, hull: Hull): void {
  let bottom = 0;
  for (const { top, paint } of hull.bands) {
    model.skin([ringAt(hull, bottom), ringAt(hull, top)], paint);
    bottom = top;
  }
  const inner = ringAt(hull, 1).map(([x, y, z]): Point => [x * 0.985, y, z * 0.94]);
  const edge = inner.map(([x, y, z]): Point => [x, y - hull.rail, z]);
  model.skin([ringAt(hull, 1), inner, edge], hull.bands.at(-1)?.paint ?? hull.deck);
  model.skin([edge, edge.map(([x, y]): Point => [x, y, 0])], hull.deck);
}

/** Height of the rail at a position from 0 at the stern to 1 at the bow. */
export function railHeight({ side, bow }: Hull, part: number): number {
  return side + bow * part ** 2.4;
}

/** The hull's outline at a share of its height: along one side to the bow, and back along the other. */
function ringAt(hull: Hull, part: number): Point[] {
  const width = WATER_LINE_WIDTH + (1 - WATER_LINE_WIDTH) * part;
  const reach = hull.length * (1 - RAKE * (1 - part));
  const side = Array.from({ length: STATIONS + 1 }, (_, station): Point => {
    const along = station / STATIONS;
    const x = -hull.length / 2 + along * reach;
    return [x, railHeight(hull, along) * part, halfWidth(hull, along) * width];
  });
  const other = side.map(([x, y, z]): Point => [x, y, -z]).reverse();
  return [...side, ...other];
}

function halfWidth({ beam, stern }: Hull, along: number): number {
  const widest = 0.42;
  const full = beam / 2;
  if (along < widest) return full * (stern + (1 - stern) * Math.sin((along / widest) * (Math.PI / 2)));
  return full * (1 - ((along - widest) / (1 - widest)) ** 2.3);
}
