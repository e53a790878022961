/** The positions of the districts: blocks of 3 × 3 plots between streets, drawn like the city. */
import { TH, TW } from '../../../map/plots/grid.ts';

/** Plots along each side of the map. Every fourth line is a street. */
export const GRID = 17;
const BLOCK = 4;

/** The scale of the map on the canvas, and the position of its upper corner. */
export interface Layout {
  z: number;
  ox: number;
  oy: number;
  /** The bounds of the names on the canvas, from back to front. */
  names: { id: number; left: number; top: number; width: number; height: number }[];
}

/** Pixels for the top bar and the folded sheet. */
const TOP_MARGIN = 34;
const BOTTOM_MARGIN = 64;
/** World pixels for the height of towers. */
const TOWERS = 70;
/** Narrower screens show only a part of the map, so that names stay readable. */
const NARROW = 700;
const READABLE = 0.62;

export function layOut(
  { width, height }: { width: number; height: number },
  bar: number,
  { zm, px, py }: { zm: number; px: number; py: number },
): Layout {
  const top = bar + TOP_MARGIN;
  const free = height - top - BOTTOM_MARGIN;
  const whole = free / (GRID * TH + TOWERS);
  const fitting = Math.max(0.2, Math.min((width - 16) / (GRID * TW), whole));
  const z = zm * (width < NARROW ? Math.max(fitting, Math.min(READABLE, whole)) : fitting);
  return { z, ox: width / 2 + px, oy: top + (free - GRID * TH * z) / 2 + 30 * z + py, names: [] };
}

/** The corner of a plot, in world pixels from the upper corner of the map. */
export function cornerAt(x: number, y: number) {
  return [((x - y) * TW) / 2, ((x + y) * TH) / 2] as const;
}

export function isStreet(x: number, y: number) {
  return x % BLOCK === 0 || y % BLOCK === 0;
}

/** The district whose name or land is at a point of the canvas; 0 for streets and points outside. */
export function districtAt(lay: Layout | undefined, px: number, py: number) {
  if (!lay) return 0;
  const name = lay.names.findLast(
    ({ left, top, width, height }) => px >= left && px <= left + width && py >= top && py <= top + height,
  );
  if (name) return name.id;
  const across = (px - lay.ox) / ((TW / 2) * lay.z);
  const down = (py - lay.oy) / ((TH / 2) * lay.z);
  const x = Math.floor((across + down) / 2);
  const y = Math.floor((down - across) / 2);
  if (Math.min(x, y) < 1 || Math.max(x, y) >= GRID - 1 || isStreet(x, y)) return 0;
  return Math.floor(y / BLOCK) * BLOCK + Math.floor(x / BLOCK) + 1;
}
