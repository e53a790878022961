/*
 * Builds an eight-sided shop from stacked prisms, with a fire bowl on its roof and a pile of coins
 * in front. `PLAN` is the outline that the prisms scale, and `drawSide` runs once per side, in a
 * model turned to face it. Building and fire share one shifted origin, while chute, trees and
 * lamps are placed on the plot itself.
 */
import { coin } from '../../kit/emblems.ts';
import { planter } from '../../kit/garden.ts';
import { GOLD, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { prism, roundPlan, scaledPlan } from '../../kit/towers.ts';
import { cypress } from '../../kit/trees.ts';
import { door, wallWindow } from '../../kit/walls.ts';

const SIDES = 8;
const RED = material('#d8323c', { gloss: 0.3, glow: '#ff4a40', strength: 0.2 });
const BLACK = material('#3c3440');
/**
 * Turns the outline by half a side, 22.5°, so that flat walls and not corners face the directions
 * in which `drawSide` works.
 */
const PLAN = roundPlan([6.2, 6.2], SIDES).map(([x, z]) => {
  const [sine, cosine] = [Math.sin(Math.PI / SIDES), Math.cos(Math.PI / SIDES)];
  return [x * cosine + z * sine, z * cosine - x * sine] as const;
});
const MELT = material('#ffd85a', { glow: '#ffb428', strength: 2.2 });

/** A fire on the roof burns tokens, and coins roll out of a chute below. */
export default function avaxShop(model: Model): void {
  paving(model, [15.6, 15.6], material('#c9bdb0', { pattern: 'slab', size: 1.2 }));
  model.at({ x: -0.9, y: 0.16, z: -1.4 }, () => {
    prism(model, scaledPlan(PLAN, 1.1), 0, 0.5, shaded(WHITE, 0.85));
    // Each prism starts where the one below ends: 0.5 + 5 = 5.5, then 6.1, 6.6 and 8.2. A new
    // height moves everything above it. The fire starts at 8, slightly sunk into the top.
    prism(model, PLAN, 0.5, 5, RED);
    for (let side = 0; side < SIDES; side++)
      model.at({ turn: (side / SIDES) * 2 * Math.PI }, () => drawSide(model, side));
    prism(model, scaledPlan(PLAN, 1.12), 5.5, 0.6, WHITE);
    prism(model, scaledPlan(PLAN, 1.05), 6.1, 0.5, RED, shaded(WHITE, 0.75));
    prism(model, scaledPlan(PLAN, 0.62), 6.6, 1.6, BLACK);
    drawFire(model, { y: 8 });
  });
  // Faces the diagonal, like side 1. Its back just touches that wall, so moving the building means
  // moving the chute too.
  drawChute(model, { x: 3.7, y: 0.16, z: 3.2, turn: Math.PI / 4 });
  for (const [x, z] of [
    [-6.6, 6.6],
    [6.8, -6.6],
  ] as const)
    cypress(model, { x, z, scale: 0.68 });
  planter(model, { x: -3.2, z: 6.9, scale: 0.75 });
  planter(model, { x: 7, z: -3, scale: 0.75 });
  streetLamp(model, { x: -0.4, z: 7 });
  streetLamp(model, { x: 7, z: 0.4 });
}

function drawSide(model: Model, side: number): void {
  // Distance from the middle to a flat wall, about 5.73, not the 6.2 to a corner.
  const away = 6.2 * Math.cos(Math.PI / SIDES);
  model.at({ y: 0.5, z: away }, () => {
    // One pillar per side is enough: a wall is about 4.75 wide, so x -2.35 is its corner, and the
    // next side covers the other end.
    model.box([0.6, 5, 0.5], WHITE, { x: -2.35 });
    if (side === 0 || side === 4) door(model, [1.8, 3], GOLD, {}, WHITE);
    else wallWindow(model, [2.4, 2.8], { y: 1.1 }, { lit: 1, bars: 2, frame: WHITE, strength: 1.15 });
    for (const x of [-1.1, 0, 1.1]) model.ball(0.3, GOLD, { x, y: 4.55, scale: [1, 1, 0.4] }, 2);
    // Only the sides facing +z, +x and the diagonal between them get a light.
    if (side < 3) model.light(7, { y: 2.6, z: 2.2 }, '#ffae58', 1.3);
  });
}

function drawFire(model: Model, place: Placement): void {
  const rings = [
    { radius: 1.9, tongues: 11, height: 2.7, color: '#ff5a1e' },
    { radius: 1.2, tongues: 7, height: 4.1, color: '#ff8f24' },
    { radius: 0.4, tongues: 3, height: 5.3, color: '#ffd04a' },
  ] as const;
  model.at(place, () => {
    // The profile climbs the outside to the rim at 3.1, crosses the lip and falls to the middle,
    // which forms an open bowl.
    model.revolve(
      [
        [0.8, 0],
        [2.6, 1.1],
        [3.1, 2],
        [2.8, 2],
        [0.01, 1.4],
      ],
      GOLD,
      {},
      32,
    );
    for (const { radius, tongues, height, color } of rings) {
      const flame = material(color, { glow: color, strength: 2.2 });
      for (let tongue = 0; tongue < tongues; tongue++) {
        // Adding the radius gives each ring a different starting angle, so its tongues don't line
        // up with the others.
        const turn = (tongue / tongues) * 2 * Math.PI + radius;
        const tall = height * (0.75 + 0.5 * model.random());
        model.at({ turn, y: 1.5 }, () => {
          // The outer ring reaches 1.9 + 0.75 = 2.65, and so stays within the bowl's inner rim at
          // 2.8.
          model.ball(0.75, flame, { y: 0.4, z: radius }, 2);
          model.cylinder([0.74, 0.03], tall, flame, { y: 0.5, z: radius, tilt: -0.16 }, 10);
        });
      }
    }
    model.light(11, { y: 4, z: 3.4 }, '#ff8a3a', 1.8);
    model.light(11, { x: 3.4, y: 4 }, '#ff8a3a', 1.8);
  });
}

/** Faces +z. */
function drawChute(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([3, 2, 1.6], GOLD);
    model.box([2.4, 1.4, 0.1], MELT, { y: 0.3, z: 0.8 });
    for (let piece = 0; piece < 70; piece++) {
      // The square root spreads the coins evenly over a disc; without it they would crowd in the
      // middle.
      const [angle, reach] = [piece * 2.4, 2.1 * Math.sqrt(piece / 70)];
      // The pile is a cone, 0.95 high in the middle and about 0.07 at its edge. Its back reaches
      // into the chute, so the coins seem to pour out.
      const at = { x: reach * Math.cos(angle), y: 0.95 - 0.42 * reach, z: 2.4 + reach * Math.sin(angle) };
      const slope = { tilt: 0.7 * (model.random() - 0.5), roll: 0.7 * (model.random() - 0.5) };
      model.cylinder(0.42, 0.16, piece % 3 ? GOLD : MELT, { ...at, ...slope }, 14);
    }
    coin(model, 0.95, { y: 0.9, z: 2.5, turn: -0.3 });
    model.light(6, { y: 2.4, z: 3 }, '#ffc04e', 1.3);
  });
}
