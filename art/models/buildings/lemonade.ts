/*
 * Builds a lemonade stand on a lawn, with a giant glass on its roof and crates, parasols and lemon
 * trees around it. Stand and glass share one frame, and the glass starts at 4.9, just inside the
 * roof board that ends at 5. Fruit and jugs are placed by loops that turn an index into a
 * position. JUICE is shared by the jugs, the big glass and the slice's segments, so a change of
 * its colour shows in all three.
 */
import { flowerBed } from '../../kit/garden.ts';
import { cycle } from '../../kit/lists.ts';
import { GOLD, material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { parasol, paving } from '../../kit/street.ts';
import { bush, roundTree } from '../../kit/trees.ts';
import { awning, flowerPot } from '../../kit/walls.ts';
import { stringLights } from '../../kit/yard.ts';

const LEMON = material('#ffd92e', { glow: '#ffc83a', strength: 0.45 });
const JUICE = material('#ffe04a', { gloss: 0.7, glow: '#ffc02e', strength: 1.5 });
const PAINT = material('#fff3cf', { pattern: 'plank', size: 0.5 });
const LANTERN = material('#ffe9b8', { pattern: 'plank', size: 0.5, glow: '#ffb347', strength: 1.1 });
const LAWN = material('#6cb944', { pattern: 'lawn', size: 1.4 });

/** A wooden stand under a yellow awning, with a huge glass of lemonade. */
export default function lemonadeStand(model: Model): void {
  paving(model, [15.4, 15.4], LAWN);
  model.box([13.4, 0.08, 5.4], material('#d9c6a0', { pattern: 'slab', size: 0.9 }), { y: 0.16, z: 4.6 });
  model.at({ x: -1, y: 0.16, z: -1 }, () => {
    drawStand(model);
    drawGlass(model, { x: -1.6, y: 4.9, z: -1 });
  });
  for (let crate = 0; crate < 3; crate++) drawCrate(model, { x: 4.6, y: 0.16, z: -0.6 + crate * 1.7 });
  parasol(model, '#ffcf2e', { x: -4.6, y: 0.2, z: 5.6 });
  parasol(model, '#ff8a5c', { x: 3.4, y: 0.2, z: 5.6 });
  drawLemonTree(model, { x: 5.4, z: -5, scale: 0.85 });
  drawLemonTree(model, { x: -6, z: -5.6, scale: 0.7 });
  bush(model, { x: -6.4, z: 1, scale: 0.8 });
  flowerBed(model, [3, 0.9], { x: 5.6, y: 0.1, z: 3.2 }, 18);
  // The string's ends repeat the x and z of the two poles on the next line, and 4 lies just under
  // their 4.1 tops. Move them together.
  stringLights(model, [-6.9, 4, 7], [6.9, 4, 7], 0.8);
  for (const x of [-6.9, 6.9]) model.cylinder(0.12, 4.1, WHITE, { x, z: 7 }, 8);
}

function drawStand(model: Model): void {
  const [width, depth] = [7.6, 4.6];
  model.box([width, 1.7, depth], PAINT);
  model.box([width + 0.5, 0.22, depth + 0.7], WOOD, { y: 1.7 });
  // Signs pick the four corners. The posts run from 1.8 to 4.8, sinking into the counter top below
  // and the roof board above.
  for (const x of [-1, 1]) {
    // none
    for (const z of [-1, 1])
      model.box([0.32, 3, 0.32], WHITE, { x: x * (width / 2 - 0.2), y: 1.8, z: z * (depth / 2 - 0.2) });
  }
  model.box([width - 0.6, 2.6, 0.2], LANTERN, { y: 1.9, z: -depth / 2 + 0.2 });
  model.box([width + 0.4, 0.3, depth + 0.4], WHITE, { y: 4.7 });
  for (const side of [0, 1, 2, 3]) {
    // Length is the size along this side and away the size across it, so they swap on odd sides:
    // side 1 is 4.6 long and its face lies at 7.6 / 2 = 3.8.
    const [length, away] = side % 2 ? [depth, width] : [width, depth];
    model.at({ turn: (side * Math.PI) / 2 }, () => {
      awning(model, [length + 0.4, 1.5], '#ffc81f', { y: 4.9, z: away / 2 + 0.2 }, { stripe: 1.1 });
      for (const x of [-length / 3, 0, length / 3])
        model.ball(0.42, LEMON, { x, y: 0.9, z: away / 2, scale: [1.35, 1, 0.3] });
    });
  }
  for (let jug = 0; jug < 4; jug++) {
    // The jugs land at -2.7, -1.2, 0.3 and 1.8, which leaves x 3 to the flower pot. Their y of
    // 1.92 is the counter's top, 1.7 + 0.22.
    const x = -2.7 + jug * 1.5;
    model.cylinder([0.38, 0.45], 1, JUICE, { x, y: 1.92, z: 1.6 }, 14);
  }
  model.light(9, { y: 3.3, z: 3.4 }, '#ffb04a', 2.2);
  model.light(8, { x: 5.2, y: 3.2 }, '#ffb04a', 1.8);
  model.light(8, { y: 3, z: -4 }, '#ffb04a', 1.6);
  flowerPot(model, { x: 3, y: 1.92, z: 1.7 });
}

function drawGlass(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder(2.1, 0.3, WOOD, {}, 24);
    model.cylinder([1.35, 1.75], 3.6, JUICE, { y: 0.3 }, 28);
    // The clear rim takes over the juice's top radius, 1.75, and its height, 0.3 + 3.6 = 3.9, so
    // the two read as one glass.
    model.cylinder([1.75, 1.9], 0.9, material('#dff6ff', { gloss: 0.9, glow: '#ffe9a8', strength: 0.5 }), {
      y: 3.9,
    });
    for (const [x, z] of [
      [-0.6, 0.5],
      [0.7, -0.3],
      [0.2, 0.8],
    ] as const)
      model.cushion([0.8, 0.7, 0.8], WHITE, { x, y: 4.5, z, turn: x }, 0.14);
    for (let part = 0; part < 7; part++) {
      // The straw is seven short bars, red and white in turn. Each begins where the last ended:
      // part 1 runs from 0.5 to 1 along the rise, drifting from x -0.675 to -0.85.
      const [low, high] = [part * 0.5, (part + 1) * 0.5];
      const paint = part % 2 ? WHITE : material('#f0503c');
      model.bar([-0.5 - low * 0.35, 4.4 + low, -0.4], [-0.5 - high * 0.35, 4.4 + high, -0.4], 0.2, paint);
    }
    model.at({ x: 1.5, y: 5.1, z: 0.9, turn: 0.8 }, () => drawSlice(model, 1.25));
  });
}

function drawSlice(model: Model, radius: number): void {
  // The tilt stands the discs up to face forwards. The white one is smaller but 0.03 thicker on
  // each face, so the yellow remains as a rind.
  model.at({ tilt: Math.PI / 2 }, () => {
    model.cylinder(radius, 0.36, LEMON, { y: -0.18 }, 28);
    model.cylinder(radius * 0.86, 0.42, WHITE, { y: -0.21 }, 28);
  });
  for (let part = 0; part < 8; part++) {
    const angle = (part / 8) * 2 * Math.PI;
    // This is outside the tilted frame, so the ring lies in x and y. Rolling by the same angle
    // points each segment's long axis away from the centre.
    const at = { x: 0.5 * radius * Math.cos(angle), y: 0.5 * radius * Math.sin(angle), roll: angle };
    model.ball(0.3 * radius, JUICE, { ...at, scale: [1.1, 0.55, 0.85] }, 1);
  }
}

function drawCrate(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([1.6, 0.9, 1.4], WOOD);
    for (let lemon = 0; lemon < 12; lemon++) {
      // Remainder and quotient by 4 give column and row: lemon 6 is column 2, row 1, at x 0.18, z
      // 0. The crate's top is at 0.9, so the fruit looks partly buried.
      const [x, z] = [-0.5 + (lemon % 4) * 0.34, -0.4 + Math.floor(lemon / 4) * 0.4];
      model.ball(0.25, LEMON, { x, y: 0.98 + 0.12 * model.random(), z, scale: [1.25, 1, 1] }, 1);
    }
  });
}

function drawLemonTree(model: Model, place: Placement): void {
  model.at(place, () => {
    roundTree(model, {}, '#4f9d38');
    for (let lemon = 0; lemon < 18; lemon++) {
      // A step of 2.4 radians is close to the golden angle, so the fruit spreads round the tree
      // without lining up in columns.
      const [angle, y] = [lemon * 2.4, cycle([3.4, 4.3, 5.2, 6.2], lemon)];
      // The reach shrinks away from y 4.4 to follow a rounded crown: 2.25 at 3.4, about 2.66 at
      // 4.3 and 1.89 at 6.2.
      const reach = 2.7 - Math.abs(y - 4.4) * 0.45;
      model.ball(0.3, GOLD, { x: reach * Math.cos(angle), y, z: reach * Math.sin(angle) }, 1);
    }
  });
}
