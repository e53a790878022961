import type { Cell } from '../../../../records/village/layout.ts';
import { VO } from '../../../../records/village/layout.ts';
import { drawTurned } from '../../../map/buildings/buildings.ts';
import type { Moving } from '../../../map/buildings/moving-layer.ts';
import type { Thing } from '../../../map/buildings/standing-things.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { mRot } from '../../../map/view/turns.ts';
import { vD, vP, vR } from './places.ts';
import { VILLAGE } from './state.ts';

type Draw = (surface: Surface, x: number, y: number) => void;

/** Something that stands at a place. Of two at the same place, the `nearer` one stands before the other. */
export function thingAt([u, v]: Cell, draw: Draw, { nearer = 0, wide = 60, tall = 80 } = {}): Thing {
  const [x, y] = vP(u, v);
  return { depth: vD(u, v) + nearer, x, y, wide, tall, draw: (surface) => draw(surface, x, y) };
}

/** Something that moves and is there for the moment. What isn't drawn from pictures alone tells its height. */
export function moverAt([u, v]: Cell, draw: Draw, { nearer = 0, height = 0 } = {}): Moving {
  const [a, b] = vR(u, v);
  const [x, y] = vP(u, v);
  return {
    x: VO + a,
    y: VO + b,
    depth: a + b + nearer,
    height,
    draw: (surface) => draw(surface, x, y),
  };
}

/** Draws a picture that looks towards larger v, or after so many quarters towards larger u, smaller v or smaller u. */
export function drawFacing(
  surface: Surface,
  code: string,
  x: number,
  y: number,
  quarters: number,
  scale = 1,
) {
  drawTurned(surface, x, quartersSeen(quarters), () => spr(surface, code, x, y, scale));
}

/** By how many quarters something is seen turned on the map as it lies now. */
export function quartersSeen(quarters: number) {
  return (quarters + 4 - mRot(VILLAGE)) % 4;
}

export function byDepth(one: { depth: number }, other: { depth: number }) {
  return one.depth - other.depth;
}
