/*
 * Furnishes a paved plot with one round bowl, four long boxes, cypresses and benches. The bowl and
 * the boxes share one blossom routine and differ in the function they hand it, which returns a
 * random point in the container's own frame.
 */
import { cycle } from '../../kit/lists.ts';
import { material, STONE, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { bench, paving } from '../../kit/street.ts';
import { cypress } from '../../kit/trees.ts';

const BLOSSOMS = ['#f0455f', '#ffcf3f', '#ff8fb5', '#ffffff', '#a770e8'];

/** Boxes and bowls of flowers along the street. */
export default function planters(model: Model): void {
  paving(model, [15.6, 15.6]);
  drawBowl(model, 3, { x: -0.4, y: 0.16, z: -0.4 });
  for (const along of [-4.6, 1.2]) {
    drawBox(model, { x: along, z: 6.2 });
    drawBox(model, { x: 6.2, z: along, turn: Math.PI / 2 });
  }
  for (const [x, z] of [
    [-5.8, -1.6],
    [-1.6, -5.8],
    [-5.8, -5.8],
  ] as const) {
    model.box([1.8, 1.2, 1.8], STONE, { x, z });
    cypress(model, { x, y: 0.9, z, scale: 0.8 });
  }
  bench(model, { x: -1.8, z: 4 });
  bench(model, { x: 4, z: -1.8, turn: Math.PI / 2 });
}

function drawBowl(model: Model, radius: number, place: Placement): void {
  model.at(place, () => {
    // Pairs are radius and height, from the foot up to the rim and back inside it.
    model.revolve(
      [
        [1.2, 0],
        [0.9, 0.5],
        [radius, 2],
        [radius, 2.3],
        [radius - 0.3, 2.1],
      ],
      WHITE,
      {},
      32,
    );
    drawBlossoms(model, 60, () => {
      // The square root spreads flowers evenly over the disc; without it they would crowd the
      // centre.
      const [angle, reach] = [model.random() * 6.3, Math.sqrt(model.random()) * (radius - 0.3)];
      // The flowers form a low dome: height 3.2 in the middle, 2.57 at reach 2.7.
      return [reach * Math.sin(angle), 2.5 + 0.7 * (1 - reach / radius), reach * Math.cos(angle)];
    });
  });
}

function drawBox(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([4.6, 1.2, 1.6], WOOD);
    model.box([4.8, 0.2, 1.8], WHITE, { y: 1.1 });
    drawBlossoms(model, 34, () => [
      (model.random() - 0.5) * 4.2,
      1.7 + 0.3 * model.random(),
      (model.random() - 0.5) * 1.3,
    ]);
  });
}

/**
 * Asks for one point per flower and uses it twice, so the blossom sits 0.35 above its own clump of
 * green.
 */
function drawBlossoms(model: Model, count: number, placeOf: () => readonly [number, number, number]): void {
  const green = material('#4f9a34', { pattern: 'leaf' });
  for (let flower = 0; flower < count; flower++) {
    const [x, y, z] = placeOf();
    model.ball(0.42, green, { x, y: y - 0.3, z }, 0);
    model.ball(0.27, material(cycle(BLOSSOMS, flower)), { x, y: y + 0.05, z }, 1);
  }
}
