import { isStreet, XCOLUMNS, XN, XO, XROWS } from '../../../../records/worlds/far-maps/layout.ts';
import { drawStreet } from '../../../map/ground/streets.ts';
import type { Part } from '../../../map/pictures/cached-layer.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { diamond } from '../../../map/shapes/plot-shape.ts';
import type { Cell } from '../turning-grid.ts';
import { xP } from './places.ts';

/** From a street's middle to the lane on its right. */
const LANE = 0.22;
const [WEST, EAST] = [XCOLUMNS[0], XCOLUMNS.at(-1)] as [number, number];
const [NORTH, SOUTH] = [XROWS[0], XROWS.at(-1)] as [number, number];

const streets = Array.from({ length: XN * XN }, (_, cell): Cell => [cell % XN, Math.floor(cell / XN)]).filter(
  ([u, v]) => isStreet(u, v),
);

/** Paints the streets between the lots. `leadsOn` tells where they go on beyond them. */
export function drawStreets(surface: Surface, part: Part, leadsOn = (_u: number, _v: number) => false) {
  const isOpen = (x: number, y: number) => isStreet(x - XO, y - XO) || leadsOn(x - XO, y - XO);
  for (const [u, v] of streets) {
    const [x, y] = xP(u, v);
    if (x < part.left - TW || x > part.right + TW || y < part.top - TH || y > part.bottom + TH) continue;
    diamond(surface, x, y, 1.004);
    drawStreet(surface, XO + u, XO + v, x, y, isOpen);
  }
}

/** Places beside the streets, so far from their middle, halfway from each crossing to the next one. */
export function lampPlaces(aside: number) {
  return {
    onColumns: XROWS.slice(0, -1).flatMap((v) => XCOLUMNS.map((u): Cell => [u + aside, v + 2.5])),
    onRows: XROWS.flatMap((v) => XCOLUMNS.slice(0, -1).map((u): Cell => [u + 2.5, v + aside])),
  };
}

/** A way around some blocks, on the right side of the streets. */
export type Round = readonly [west: number, north: number, east: number, south: number];

/** All around the lots. */
export const RING: Round = [WEST, NORTH, EAST, SOUTH];

/** Where somebody is who has gone so many cells around these blocks, so far to the right, and where they are heading. */
export function placeAround([west, north, east, south]: Round, gone: number, aside = LANE) {
  const [left, top, right, bottom] = [west + aside, north + aside, east - aside, south - aside];
  const [across, down] = [right - left, bottom - top];
  const long = 2 * (across + down);
  let way = ((gone % long) + long) % long;
  if (way < across) return { u: left + way, v: top, du: 1, dv: 0 };
  way -= across;
  if (way < down) return { u: right, v: top + way, du: 0, dv: 1 };
  way -= down;
  if (way < across) return { u: right - way, v: bottom, du: -1, dv: 0 };
  return { u: left, v: bottom - (way - across), du: 0, dv: -1 };
}
