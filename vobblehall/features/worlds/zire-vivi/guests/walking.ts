import { PARK_SIDE } from '../../../../../records/worlds/zire-vivi/ground.ts';
import type { Cell } from '../../rotatable-grid.ts';
import type { Guest } from './crowd.ts';
import type { Grounds, Stop } from './grounds.ts';

export function faceStop(guest: Guest, { item, entry }: Stop) {
  guest.du = item.x + (entry.w - 1) / 2 - guest.u;
  guest.dv = item.y + (entry.h - 1) / 2 - guest.v;
}

export function isAt({ u, v }: Guest, [goalU, goalV]: Cell) {
  return Math.abs(u - goalU) + Math.abs(v - goalV) < 0.01;
}

/** Walks along the paths to the goal. Returns true on arrival. Guests without a path disappear. */
export function walk(grounds: Grounds, guest: Guest, seconds: number) {
  const [goalU, goalV] = guest.goal;
  const cell: Cell = [Math.round(guest.u), Math.round(guest.v)];
  const last: Cell = [Math.round(goalU), Math.round(goalV)];
  // Still in front of the gate.
  if (cell[1] >= PARK_SIDE)
    return walkStraight(guest, grounds.entry ?? guest.goal, seconds) && !grounds.entry;
  if (cell[0] === last[0] && cell[1] === last[1]) return walkStraight(guest, guest.goal, seconds);
  const next = grounds.nextTo(cell, last);
  if (next) walkStraight(guest, [next[0] + guest.aside[0], next[1] + guest.aside[1]], seconds);
  else guest.wishes = -1;
  return false;
}

export function walkStraight(guest: Guest, [u, v]: Cell, seconds: number) {
  const [du, dv] = [u - guest.u, v - guest.v];
  const left = Math.hypot(du, dv);
  const step = guest.pace * seconds;
  if (left <= step) {
    Object.assign(guest, { u, v });
    return true;
  }
  const share = step / left;
  Object.assign(guest, {
    du,
    dv,
    u: guest.u + du * share,
    v: guest.v + dv * share,
    walked: guest.walked + step,
  });
  return false;
}
