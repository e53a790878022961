/*
 * Builds three terraces that rise towards negative z, each with two rows of vines, and puts stone
 * blocks before their walls. The terrace height is passed on to the row helper, so the plants
 * follow the soil.
 */
import { material, STONE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { crown } from '../../kit/trees.ts';

const EARTH = material('#a98556', { pattern: 'rough' });
const GRASS = material('#86c64c', { pattern: 'lawn', size: 0.5 });
const LEAVES = material('#5da637', { pattern: 'leaf' });
const GRAPES = material('#7a3f8f', { gloss: 0.4 });

/** Terraces with rows of vines behind dry stone walls. */
export default function hillVines(model: Model): void {
  for (const [step, z] of [4.6, 0, -4.6].entries()) {
    // Heights are 0.5, 1.8 and 3.1; the walls add 0.3 to stand above the soil.
    const height = 0.5 + 1.3 * step;
    model.box([13.6, height, 4.5], EARTH, { z });
    model.box([13.6, 0.12, 0.9], GRASS, { y: height, z: z + 1.6 });
    model.box([13.9, height + 0.3, 0.5], STONE, { z: z + 2.2 });
    model.box([0.5, height + 0.3, 4.5], STONE, { x: 6.9, z });
    for (const row of [-1.3, 0.3]) drawRow(model, height, z + row);
  }
  for (const [x, y, z] of [
    [-5.4, 0, 7],
    [-5.4, 0.6, 2.6],
    [-5.4, 1.9, -2],
  ] as const)
    model.box([1.6, 0.7, 0.8], STONE, { x, y, z });
}

function drawRow(model: Model, y: number, z: number): void {
  for (const x of [-6.2, -2.1, 2.1, 6.2]) model.cylinder(0.13, 1.9, WOOD, { x, y, z }, 6);
  // The clumps are stored because their heights are random and the grapes must hang 0.5 below
  // those same heights.
  const clumps = Array.from(
    { length: 9 },
    (_, index) => [-5.6 + 1.4 * index, y + 1.15 + 0.2 * model.random(), z, 0.72] as const,
  );
  crown(model, clumps, LEAVES, { leaf: 0.36, leaves: 34 });
  for (const [x, height] of clumps) model.ball(0.2, GRAPES, { x: x + 0.4, y: height - 0.5, z: z + 0.6 }, 0);
}
