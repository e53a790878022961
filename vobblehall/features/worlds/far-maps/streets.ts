import { isStreet, XCOLUMNS, XN, XO, XROWS } from '../../../../records/worlds/far-maps/layout.ts';
import { drawStreet } from '../../../map/ground/streets.ts';
import type { Bounds } from '../../../map/pictures/cached-layer.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { diamond } from '../../../map/shapes/plot-shape.ts';
import type { Cell } from '../rotatable-grid.ts';
import { xP } from './places.ts';

/** The distance from the middle of a street to its right lane, in cells. */
const LANE = 0.22;
const [WEST, EAST] = [XCOLUMNS[0], XCOLUMNS.at(-1)] as [number, number];
const [NORTH, SOUTH] = [XROWS[0], XROWS.at(-1)] as [number, number];

const streets = Array.from({ length: XN * XN }, (_, cell): Cell => [cell % XN, Math.floor(cell / XN)]).filter(
  ([u, v]) => isStreet(u, v),
);

/** Paints the streets between the lots. `leadsOn` returns whether a street continues beyond them. */
export function drawStreets(surface: Surface, part: Bounds, leadsOn = (_u: number, _v: number) => false) {
  const isOpen = (x: number, y: number) => isStreet(x - XO, y - XO) || leadsOn(x - XO, y - XO);
  for (const [u, v] of streets) {
    const [x, y] = xP(u, v);
    if (x < part.left - TW || x > part.right + TW || y < part.top - TH || y > part.bottom + TH) continue;
    diamond(surface, x, y, 1.004);
    drawStreet(surface, XO + u, XO + v, x, y, isOpen);
  }
}

/**
 * Places beside the streets, halfway between two crossings. `aside` is their distance from the middle of the street.
 */
export function lampPlaces(aside: number) {
  return {
    onColumns: XROWS.slice(0, -1).flatMap((v) => XCOLUMNS.map((u): Cell => [u + aside, v + 2.5])),
    onRows: XROWS.flatMap((v) => XCOLUMNS.slice(0, -1).map((u): Cell => [u + 2.5, v + aside])),
  };
}

/** A clockwise route around some blocks, by the streets that it follows. */
export type Round = readonly [west: number, north: number, east: number, south: number];

/** Around all lots. */
export const RING: Round = [WEST, NORTH, EAST, SOUTH];

/** Returns the position and the direction after `distance` cells on a route. */
export function placeAround([west, north, east, south]: Round, distance: number, aside = LANE) {
  const [left, top, right, bottom] = [west + aside, north + aside, east - aside, south - aside];
  const [across, down] = [right - left, bottom - top];
  const long = 2 * (across + down);
  let rest = ((distance % long) + long) % long;
  if (rest < across) return { u: left + rest, v: top, du: 1, dv: 0 };
  rest -= across;
  if (rest < down) return { u: right, v: top + rest, du: 0, dv: 1 };
  rest -= down;
  if (rest < across) return { u: right - rest, v: bottom, du: -1, dv: 0 };
  return { u: left, v: bottom - (rest - across), du: 0, dv: -1 };
}
