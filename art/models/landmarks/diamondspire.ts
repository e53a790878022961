import { planter } from '../../kit/garden.ts';
import { ringOf, tintedGlass } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { material, STONE, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { bush } from '../../kit/trees.ts';

const SIDES = 12;
const LEVELS = 22;
const HEIGHT = 62;
const BOTTOM = 3.4;
const LATTICE = material('#f6f2ff', { gloss: 0.5, glow: '#d9b8ff', strength: 0.35 });
const TINTS = ['#7a5fd0', '#5b7fe0', '#9a6fe0'];

/** A slim tower of diamond-shaped panes with a sharp tip. */
export default function diamondSpire(model: Model): void {
  paving(model, [15.6, 15.6]);
  drawFoot(model);
  const rings = Array.from({ length: LEVELS + 1 }, (_, level) => drawRing(level));
  for (let level = 1; level < LEVELS; level++) drawDiamonds(model, rings, level);
  const tip = BOTTOM + HEIGHT;
  model.cylinder([0.32, 0.05], 8, LATTICE, { y: tip - 3.6 }, 8);
  model.ball(0.34, material('#fff', { glow: '#e9c8ff', strength: 3.4 }), { y: tip + 4.4 }, 1);
  for (const [x, z] of [
    [-6.6, 6.6],
    [6.6, -6.6],
  ] as const) {
    bush(model, { x, z, scale: 0.85 });
    streetLamp(model, { x: x * 0.55, z: z > 0 ? 7.1 : z * 0.55 + 10.7 });
  }
  planter(model, { x: 6.9, z: 6.9 });
  bench(model, { x: 0.4, z: 7.1 });
}

/** Every second ring is rotated by half a step, which creates the diamond shapes. */
function drawRing(level: number): readonly Point[] {
  const part = level / LEVELS;
  const radius = 5.1 * (0.76 + 0.55 * part) * (1 - part ** 2.1) + 0.12;
  return ringOf(SIDES, radius, BOTTOM + part * HEIGHT, { turn: (level % 2) * (Math.PI / SIDES) });
}

/** One row of diamonds. Each has a corner below, one above and two at its own height. */
function drawDiamonds(model: Model, rings: readonly (readonly Point[])[], level: number): void {
  const [below, own, above] = [rings[level - 1], rings[level], rings[level + 1]];
  for (let side = 0; side < SIDES; side++) {
    const nextSide = (side + 1) % SIDES;
    const middle = level % 2 ? nextSide : side;
    const [left, right] = [own?.[side], own?.[nextSide]] as [Point, Point];
    const [foot, top] = [below?.[level % 2 ? nextSide : side], above?.[middle]] as [Point, Point];
    const glass = tintedGlass(model, { tint: cycle(TINTS, level + side), lit: 0.46 });
    model.quad(foot, right, top, left, shaded(glass, cycle([0.75, 1.25, 1], side + 2 * level)), true);
    for (const corner of [left, right]) model.bar(foot, corner, 0.1, LATTICE, 5);
  }
}

function drawFoot(model: Model): void {
  model.cylinder([7, 6.7], 0.5, STONE, { y: 0.16 }, 36);
  const light = material('#ffdca8', { glow: '#ffb04a', strength: 2.1 });
  model.cylinder(4.1, 3, light, { y: 0.6 }, 24);
  for (const [x, , z] of ringOf(SIDES, 4.9, 0))
    model.bar([x * 1.16, 0.5, z * 1.16], [x * 0.8, 4.6, z * 0.8], 0.26, WHITE);
  model.ring(4.6, 0.22, WHITE, { y: 3.6, tilt: Math.PI / 2 });
  model.light(8, { x: 2.4, y: 2, z: 6 }, '#ffb860', 1.2);
  model.light(8, { x: 6, y: 2, z: 2.4 }, '#ffb860', 1.2);
}
