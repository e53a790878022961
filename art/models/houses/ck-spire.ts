/*
 * Builds three stepped wings around a taller core that ends in two rings of glowing petals. Each
 * entry of WINGS feeds drawWing, which stacks floors and closes every step with a planted terrace;
 * drawCore then runs up through the middle and hands its top height to drawBlossom. Wings and core
 * share one raised frame and the same FLOOR height, so their floors stay level with each other.
 * Cypresses, beds and lamps are placed afterwards in ground coordinates.
 */
import { flowerBed, planter } from '../../kit/garden.ts';
import { DARK, type Material, material } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { glazing, needle, type Plan, prism, roundPlan, scaledPlan } from '../../kit/towers.ts';
import { cypress } from '../../kit/trees.ts';
import { WARM_LIGHT } from '../../kit/walls.ts';

const FLOOR = 2.3;
const PEARL = material('#f2e6d4', { gloss: 0.5 });
const ROSE = material('#d99a86', { gloss: 0.5 });
const PETALS = [
  material('#f0a08a', { glow: '#ff8a3a', strength: 0.9 }),
  material('#fff4e0', { glow: '#ffb85a', strength: 1 }),
] as const;
const WIDTH = 3.5;

/** Steps of each wing: the number of floors, and the distance from the middle. */
const WINGS: readonly (readonly FlatPoint[])[] = [
  [
    [7, 6.8],
    [15, 5.2],
    [23, 3.7],
  ],
  [
    [10, 6.8],
    [18, 5.2],
    [25, 3.7],
  ],
  [
    [5, 6.8],
    [13, 5.2],
    [21, 3.7],
  ],
];

/** Three wings with terraces, and a tower that opens into a blossom. */
export default function skySpire(model: Model): void {
  paving(model, [15.7, 15.7]);
  prism(model, roundPlan([7.6, 7.6], 6), 0.16, 0.5, PEARL);
  model.at({ y: 0.6 }, () => {
    WINGS.forEach((steps, wing) => {
      // The wings stand 120 degrees apart. The 0.375 turns the whole star by 22.5 degrees, so they
      // point to 22.5, 142.5 and 262.5 degrees.
      model.at({ turn: ((wing * 2 + 0.375) / 3) * Math.PI }, () => drawWing(model, steps));
    });
    drawCore(model);
  });
  for (const [x, z] of [
    [-6.9, 6.9],
    [6.9, -6.9],
    [6.9, 6.9],
  ] as const)
    cypress(model, { x, z, scale: 0.7 });
  for (const x of [-3, 3]) flowerBed(model, [2.6, 0.7], { x, y: 0.1, z: 7.3 }, 14);
  planter(model, { x: -6.9, z: -6.9 });
  streetLamp(model, { x: 0, z: 7.3 });
  streetLamp(model, { x: 7.3, z: 0 });
}

/** A wing along z with a round end. */
function wingPlan(reach: number): Plan {
  const half = WIDTH / 2;
  // Nine points trace a half circle from the left side over the tip to the right side, and two
  // more close the outline at z = 0. With reach 6.8 the sides run straight to 5.05, and the tip
  // lies exactly at 6.8.
  const nose = Array.from({ length: 9 }, (_, step): FlatPoint => {
    const angle = (step / 8 - 0.5) * Math.PI;
    return [half * Math.sin(angle), reach - half + half * Math.cos(angle)];
  });
  return [...nose, [half, 0], [-half, 0]];
}

function drawWing(model: Model, steps: readonly FlatPoint[]): void {
  // Declared outside the loop because the floor numbers in steps are running totals, so they must
  // increase. With 7, 15 and 23 the first step draws floors 0 to 6, the second 7 to 14 and the
  // third 15 to 22. The pairs are FlatPoints in type only; they hold a floor number and a reach.
  let floor = 0;
  for (const [floors, reach] of steps) {
    const plan = wingPlan(reach);
    for (; floor < floors; floor++) {
      const [y, isHall] = [floor * FLOOR, floor === 0];
      glazing(model, plan, y, FLOOR, { tint: '#4f8fc0', lit: isHall ? 1 : 0.48, pane: 0.85, bars: ROSE });
      prism(
        model,
        plan.map(([x, z]): FlatPoint => [x * 1.08, z * 1.025]),
        y + FLOOR - 0.22,
        0.22,
        PEARL,
      );
    }
    const y = floor * FLOOR;
    // After the inner loop, floor is the first one not drawn, so this slab lies on top of the
    // finished step. The next, shorter step starts at the same height and leaves its outer end
    // open as a terrace.
    prism(model, plan, y, 0.5, PEARL, material('#7fb35a', { pattern: 'lawn', size: 0.6 }));
    model.box([0.3, 0.5, 0.3], material('#ffe2a8', { glow: '#ffc870', strength: 2.4 }), {
      y: y + 0.5,
      z: reach - 0.8,
    });
    model.light(5, { y: y + 1.6, z: reach - 0.6 }, '#ffc070', 0.8);
  }
  model.light(7, { y: 2, z: 7.6 }, '#ffb860', 1.2);
}

function drawCore(model: Model): void {
  const floors = 29;
  const plan = roundPlan([2.7, 2.7], 12);
  prism(model, scaledPlan(plan, 0.9), 0, floors * FLOOR, DARK);
  // Below floor 18 the core is only the dark prism. The glass starts before the lowest wing ends
  // at floor 21, so no bare core shows above the wings.
  for (let floor = 18; floor < floors; floor++) {
    glazing(model, plan, floor * FLOOR, FLOOR, { tint: '#4f8fc0', lit: 0.6, pane: 1.4, bars: ROSE });
    prism(model, scaledPlan(plan, 1.05), (floor + 1) * FLOOR - 0.22, 0.22, PEARL);
  }
  drawBlossom(model, floors * FLOOR);
}

function drawBlossom(model: Model, y: number): void {
  const bud = roundPlan([1.5, 1.5], 10);
  glazing(model, bud, y, 5, { tint: '#4f8fc0', lit: 1, light: WARM_LIGHT, bars: ROSE });
  prism(model, scaledPlan(bud, 1.1), y + 5, 0.3, PEARL);
  for (const [petals, height, out, paint] of [
    [7, 4, 2.3, PETALS[0]],
    [7, 6.4, 1.3, PETALS[1]],
  ] as const) {
    for (let petal = 0; petal < petals; petal++) {
      // The wide, low ring is shifted by half a petal, about 25.7 degrees, so its petals stand in
      // the gaps of the tall ring. The test on out is what tells the two rings apart.
      const turn = ((petal + (out > 2 ? 0.5 : 0)) / petals) * 2 * Math.PI;
      model.at({ y, turn }, () => drawPetal(model, height, out, paint));
    }
  }
  model.light(9, { y: y + 4, z: 3 }, '#ffb860', 1.4);
  model.light(9, { x: 3, y: y + 4 }, '#ffb860', 1.4);
  needle(model, 0.5, 8, y + 5.3, PEARL);
}

function drawPetal(model: Model, height: number, out: number, paint: Material): void {
  const parts = 5;
  const edge = (part: number): [width: number, y: number, z: number] => {
    const along = part / parts;
    // Returns half the width, the height and the distance from the axis. The squares make the
    // petal rise steeply first and then bend outwards. The cosine stops at 1.5, just below a right
    // angle, so the width shrinks from 1.15 to about 0.08 and never turns negative.
    return [1.15 * Math.cos(along ** 2 * 1.5), height * along, 2.3 + out * along ** 2];
  };
  for (let part = 0; part < parts; part++) {
    const [[width, y, z], [nextWidth, nextY, nextZ]] = [edge(part), edge(part + 1)];
    model.quad([-width, y, z], [width, y, z], [nextWidth, nextY, nextZ], [-nextWidth, nextY, nextZ], paint);
  }
}
