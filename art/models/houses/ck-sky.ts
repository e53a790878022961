/*
 * Builds a tower from stacked plan outlines: a glazed hall, 22 floors that turn and shrink as they
 * rise, and a round lookout under a needle. The heights are chained by hand: the hall's ledge ends
 * at 4.4, drawFloor counts up from there, and drawLookout receives 4.4 + 22 × 2.3 = 55. These
 * parts stand in a frame raised by 0.16, while the planters, bench and lamps use ground
 * coordinates.
 */
import { planter } from '../../kit/garden.ts';
import { DARK, material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { glazing, needle, type Plan, prism, roundedPlan, roundPlan, scaledPlan } from '../../kit/towers.ts';
import { bush } from '../../kit/trees.ts';
import { WARM_LIGHT } from '../../kit/walls.ts';

const FLOOR = 2.3;
const FLOORS = 22;
/**
 * Spreads a quarter turn over the floors, about 4.1 degrees each. The top floor has index 21, so
 * it stops near 85.9 degrees, one step short of lining up with the hall again.
 */
const TWIST = Math.PI / 2 / FLOORS;
const LEDGE = material('#fff6e6');
const PLAN: Plan = roundedPlan([8.6, 8.6], [1.4, 1.4, 1.4, 1.4], 3);

/** White floors, each rotated a little further, with a round room at the top. */
export default function skylineTower(model: Model): void {
  paving(model, [15.6, 15.6]);
  model.at({ y: 0.16 }, () => {
    prism(model, scaledPlan(PLAN, 1.36), 0, 0.5, WHITE);
    drawHall(model);
    for (let floor = 0; floor < FLOORS; floor++) drawFloor(model, floor);
    drawLookout(model, 4.4 + FLOORS * FLOOR);
  });
  for (const [x, z] of [
    [-6.9, 6.9],
    [6.9, -6.9],
    [6.9, 6.9],
    [-6.9, -6.9],
  ] as const)
    planter(model, { x, z, scale: 0.9 });
  bench(model, { x: 3.4, y: 0.16, z: 7.2 });
  streetLamp(model, { x: -3.4, z: 7.2 });
  streetLamp(model, { x: 7.2, z: 3.2 });
}

function drawHall(model: Model): void {
  prism(model, scaledPlan(PLAN, 1.1), 0.5, 3.6, DARK);
  glazing(model, scaledPlan(PLAN, 1.12), 0.5, 3.4, {
    tint: '#7fb8c8',
    lit: 1,
    light: WARM_LIGHT,
    bars: WHITE,
  });
  prism(model, scaledPlan(PLAN, 1.24), 3.9, 0.5, LEDGE);
  for (let lamp = 0; lamp < 8; lamp++) {
    const angle = (lamp / 8) * 2 * Math.PI;
    model.light(6, { x: 6.4 * Math.sin(angle), y: 2.4, z: 6.4 * Math.cos(angle) }, '#ffb860', 1);
    if (lamp % 2) bush(model, { x: 4.6 * Math.sin(angle), y: 4.3, z: 4.6 * Math.cos(angle), scale: 0.45 });
  }
}

function drawFloor(model: Model, floor: number): void {
  // The exponent 1.5 moves more of the taper to the upper floors: the scale is 1 on floor 0, about
  // 0.93 on floor 11 and about 0.81 on floor 21.
  const scale = 1 - 0.2 * (floor / FLOORS) ** 1.5;
  const y = 4.4 + floor * FLOOR;
  const plan = scaledPlan(PLAN, scale, floor * TWIST);
  glazing(model, scaledPlan(plan, 0.95), y, FLOOR, { tint: '#4a9fd0', lit: 0.5, pane: 0.9 });
  // The ledge ends exactly at y + FLOOR, where the next floor starts. It scales the already turned
  // plan, so it keeps the same angle as the glass.
  prism(model, scaledPlan(plan, 1.04), y + FLOOR - 0.34, 0.34, LEDGE);
}

function drawLookout(model: Model, y: number): void {
  const ring = roundPlan([4.8, 4.8], 24);
  const beacon = material('#ff6a4a', { glow: '#ff6a3a', strength: 1.8 });
  prism(model, scaledPlan(ring, 0.6), y, 1.4, LEDGE);
  model.revolve(
    [
      [2.6, 0],
      [4.9, 1.4],
    ],
    LEDGE,
    { y: y + 0.2 },
    24,
  );
  glazing(model, ring, y + 1.6, 2, { tint: '#4a9fd0', lit: 1, light: WARM_LIGHT, bars: WHITE });
  prism(model, scaledPlan(ring, 1.06), y + 3.6, 0.4, beacon, LEDGE);
  // Written from the bottom up, then reversed to run from the narrow end to the wide one, like the
  // flared collar. The cast restores the pair type that reverse() loses on an inferred array.
  model.revolve(
    [
      [4.6, 0],
      [3.4, 0.9],
      [1, 1.5],
      [0.01, 1.6],
    ].reverse() as [number, number][],
    LEDGE,
    { y: y + 4 },
    24,
  );
  needle(model, 0.5, 6, y + 5.4, WHITE);
}
