/*
 * Stacks a round tower from one ground plan: a hall, then equal storeys, then an open crown. The
 * plan is a ring of points that drawHall, drawFloor and drawCrown scale as they need, so the parts
 * stay aligned and share their corners. Heights are passed along by hand: the hall is 4 high, the
 * storeys start there, and the crown starts above the last one.
 */
import { flowerBed, planter } from '../../kit/garden.ts';
import { DARK, material, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { glazing, type Plan, prism, roundPlan, scaledPlan } from '../../kit/towers.ts';
import { bush, palmTree } from '../../kit/trees.ts';
import { WARM_LIGHT } from '../../kit/walls.ts';

const FLOOR = 2.3;
const FLOORS = 17;
const SIDES = 24;
const SILVER = material('#e9f3f4', { gloss: 0.5 });
const LAWN = material('#6fae4a', { pattern: 'lawn', size: 0.6 });

/** A round glass tower. Its top is cut at a slant, and shows a roof garden. */
export default function glassTower(model: Model): void {
  const plan = roundPlan([5.6, 5.6], SIDES);
  paving(model, [15.6, 15.6]);
  prism(model, roundPlan([7.2, 7.2], 32), 0.16, 0.4, WHITE);
  model.at({ y: 0.5 }, () => {
    drawHall(model, plan);
    for (let floor = 0; floor < FLOORS; floor++) drawFloor(model, plan, floor);
    // The crown starts at 4 + 17 * 2.3 = 43.1, the top of the last storey. A change to the hall
    // height of 4 must also be made here and in drawFloor.
    model.at({ y: 4 + FLOORS * FLOOR }, () => drawCrown(model, plan));
  });
  for (const [x, z] of [
    [-6.9, 6.9],
    [6.9, -6.9],
    [6.9, 6.9],
  ] as const)
    planter(model, { x, z, scale: 0.9 });
  flowerBed(model, [3, 0.7], { x: 2.4, y: 0.1, z: 7.3 }, 16);
  bench(model, { x: -2.8, y: 0.16, z: 7.2 });
  streetLamp(model, { x: -5, z: 7.2 });
  streetLamp(model, { x: 7.2, z: -4.4 });
}

function drawHall(model: Model, plan: Plan): void {
  prism(model, scaledPlan(plan, 0.85), 0, 4, DARK);
  glazing(model, scaledPlan(plan, 0.87), 0, 3.8, { tint: '#7fc4cc', lit: 1, light: WARM_LIGHT, pane: 2 });
  for (let pillar = 0; pillar < 12; pillar++) {
    const angle = ((pillar + 0.5) / 12) * 2 * Math.PI;
    const [x, z] = [5.4 * Math.sin(angle), 5.4 * Math.cos(angle)];
    model.bar([x, 0, z], [x, 4, z], 0.2, WHITE, 8);
    // Odd pillars get a light, so 12 pillars give 6 lights, set outside the ring at 1.2 times its
    // radius.
    if (pillar % 2) model.light(6, { x: x * 1.2, y: 2.2, z: z * 1.2 }, '#ffb860', 0.9);
  }
  prism(model, scaledPlan(plan, 1.06), 3.8, 0.4, SILVER);
}

/** The tower is slightly wider in the middle. */
function drawFloor(model: Model, plan: Plan, floor: number): void {
  // The scale is 1 at level 0 and level 17, so the tower fits the hall and the crown, and almost
  // 1.13 at level 8. The upper outline of one floor is the lower outline of the next, which leaves
  // no step between them.
  const around = (level: number) => scaledPlan(plan, 1 + 0.13 * Math.sin((level / FLOORS) * Math.PI));
  const y = 4 + floor * FLOOR;
  const style = { tint: '#3fb4d0', lit: 0.5, pane: 0.8, upper: around(floor + 1) };
  glazing(model, around(floor), y, FLOOR, style);
  prism(model, scaledPlan(style.upper, 1.012), y + FLOOR - 0.18, 0.18, SILVER);
  for (const [index, [x, z]] of around(floor).entries()) {
    // Both outlines come from the same plan, so the same index is the same corner one storey
    // higher, and the bar can lean with the glass.
    const [topX, topZ] = style.upper[index] as FlatPoint;
    if (index % 2) model.bar([x, y, z], [topX, y + FLOOR, topZ], 0.12, SILVER, 4);
  }
}

/** The wall around the roof garden rises from the front to the back. */
function drawCrown(model: Model, plan: Plan): void {
  // The points lie 5.6 from the centre, so x + z stays within about 7.92 either way. Dividing by
  // 7.95 gives a height of about 0.6 at the front corner and 9 at the back.
  const height = ([x, z]: FlatPoint) => 0.6 + 4.2 * (1 - (x + z) / 7.95);
  prism(model, scaledPlan(plan, 0.99), 0, 0.1, LAWN);
  plan.forEach((from, index) => {
    // The remainder joins the last point to the first and closes the ring.
    const to = plan[(index + 1) % plan.length] as FlatPoint;
    const [low, high] = [height(from), height(to)];
    const lit = model.random() < 0.6;
    const glow = lit ? { glow: model.pick(WARM_LIGHT), strength: 1.4 } : { glow: '#2a4f86', strength: 0.1 };
    const glass = material('#3fb4d0', { pattern: 'glass', gloss: 0.5, chance: model.random(), ...glow });
    model.quad(
      [from[0], 0, from[1]],
      [to[0], 0, to[1]],
      [to[0], high, to[1]],
      [from[0], low, from[1]],
      glass,
    );
    model.bar([from[0], low, from[1]], [to[0], high, to[1]], 0.24, SILVER, 6);
    model.bar([from[0], 0, from[1]], [from[0], low, from[1]], 0.08, SILVER, 4);
  });
  palmTree(model, { x: -0.8, z: -0.8, scale: 0.75 });
  for (const [x, z] of [
    [2.4, 2],
    [1, 3.4],
    [3.6, -0.2],
    [-0.4, 1.6],
  ] as const)
    bush(model, { x, z, scale: 0.6 });
  model.light(8, { y: 3 }, '#ffc070', 1.3);
}
