import { RAIL_Y } from '../../../../../records/plots.ts';
import { sprDir } from '../../../../map/pictures/facings.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { GP } from '../../../../map/view/projection.ts';

interface Tunnel {
  /** The column of its hill. */
  column: number;
  /** The column where trains come out. */
  mouth: number;
  /** 1 if it opens towards larger columns, -1 towards smaller ones. */
  side: 1 | -1;
}

const WEST: Tunnel = { column: 16, mouth: 16.31, side: 1 };
const EAST: Tunnel = { column: 62, mouth: 61.69, side: -1 };

/** Half the width of a train in plots, and its height in world pixels. */
const WIDTH = 0.16;
const HEIGHT = 15;
/** More than the size of a train car, in plots and in world pixels. */
const CAR_CLEARANCE = [3, 80] as const;

/** Draws the hill of a tunnel. Returns false if there is none on this plot. */
export function drawTunnel(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const tunnel = [WEST, EAST].find(({ column }) => column === x && y === RAIL_Y);
  return Boolean(tunnel) && sprDir(surface, 'tunnel_', tunnel?.side === 1 ? 'px' : 'nx', sx, sy);
}

/** The part of a plot's track outside of the hill, in plots from its middle. */
export function openTrack(x: number) {
  return [x === WEST.column ? 0 : -0.502, x === EAST.column ? 0 : 0.502] as const;
}

/** Whether any part of a car at column `u` is outside of the tunnels. `half` is half its length. */
export function isOutside(u: number, half: number) {
  return u + half > WEST.mouth && u - half < EAST.mouth;
}

/** Returns the tunnel whose mouth a car is passing. */
export function tunnelAround(u: number, half: number) {
  return [WEST, EAST].find(({ mouth }) => Math.abs(u - mouth) < half);
}

/** Draws only the part that is outside of a tunnel. */
export function drawOutside(surface: Surface, { mouth, side }: Tunnel, draw: () => void) {
  const edges = [GP(mouth, RAIL_Y - WIDTH), GP(mouth, RAIL_Y + WIDTH)] as const;
  const [[farX, farY], [nearX, nearY]] = edges[0][1] < edges[1][1] ? edges : [edges[1], edges[0]];
  const [fromX, fromY] = GP(mouth, RAIL_Y);
  const [toX, toY] = GP(mouth + CAR_CLEARANCE[0] * side, RAIL_Y);
  const [dx, dy] = [toX - fromX, toY - fromY];
  surface.save();
  surface.beginPath();
  for (const [x, y] of [
    [nearX, nearY + CAR_CLEARANCE[1]],
    [nearX, nearY - HEIGHT],
    [farX, farY - HEIGHT],
    [farX, farY - CAR_CLEARANCE[1]],
    [farX + dx, farY - CAR_CLEARANCE[1] + dy],
    [nearX + dx, nearY + CAR_CLEARANCE[1] + dy],
  ] as const)
    surface.lineTo(x, y);
  surface.clip();
  draw();
  surface.restore();
}
