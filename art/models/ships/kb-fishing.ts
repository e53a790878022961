import { drawHull, type Hull } from '../../kit/hull.ts';
import { DARK, material, STEEL, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { onWalls, wallWindow } from '../../kit/walls.ts';
import { LAMP } from './merchant.ts';

const HULL: Hull = {
  length: 12,
  beam: 4.3,
  side: 1.4,
  bow: 1.9,
  stern: 0.74,
  bands: [
    { top: 0.18, paint: material('#a53325') },
    { top: 0.78, paint: material('#2f86a8', { gloss: 0.3 }) },
    { top: 1, paint: material('#f2c04a') },
  ],
  deck: WOOD,
  rail: 0.5,
};
const NET = material('#e8803a', { pattern: 'rough' });

/** With nets, crates of fish, two booms and gulls. */
export default function fishingBoat(model: Model): void {
  drawHull(model, HULL);
  model.at({ x: 1.6, y: 0.9 }, () => {
    model.cushion([2.6, 2.5, 2.4], WHITE, {}, 0.12);
    onWalls(model, [2.6, 2.4], (length) => {
      for (const x of [-length / 4, length / 4])
        wallWindow(model, [0.7, 0.7], { x, y: 1.4 }, { bars: 0, lit: 1 });
    });
    model.cushion([3.1, 0.2, 2.9], material('#d8433a'), { y: 2.5 }, 0.07);
  });
  model.cylinder([0.15, 0.09], 6.4, WOOD, { x: -0.4, y: 0.9 }, 8);
  for (const z of [-1, 1]) {
    model.bar([-0.4, 2.4, 0], [-1.4, 5.6, z * 3.4], 0.09, WOOD, 6);
    model.bar([-1.4, 5.6, z * 3.4], [-0.4, 7, 0], 0.03, DARK, 4);
    model.bar([-1.4, 5.6, z * 3.4], [-4, 1.8, z * 1.5], 0.03, DARK, 4);
  }
  model.at({ x: -4, y: 1.5, tilt: Math.PI / 2 }, () => {
    model.cylinder(0.65, 2, NET, { y: -1 }, 18);
    for (const y of [-1.15, 1]) model.cylinder(0.85, 0.15, STEEL, { y }, 18);
  });
  for (const [index, z] of [-0.9, 0.1, 1].entries()) {
    model.box([1.1, 0.5, 0.8], material(index % 2 ? '#f2b634' : '#3f7fc0'), { x: -2, y: 0.95, z });
    for (let fish = 0; fish < 5; fish++)
      model.ball(
        0.15,
        STEEL,
        { x: -2.4 + fish * 0.2, y: 1.46, z: z + 0.1 * (fish % 2), scale: [0.7, 0.6, 1.8] },
        1,
      );
  }
  for (const [x, y, z] of [
    [-5.4, 5.4, 1.4],
    [-6.4, 4.6, -0.8],
  ] as const) {
    for (const side of [-1, 1])
      model.triangles([x - 0.1, y, z, x + 0.15, y, z, x, y + 0.32, z + side * 0.75], WHITE);
  }
  model.ball(0.16, LAMP, { x: -0.4, y: 7.4 }, 1);
  model.light(5, { x: -3, y: 3 }, '#ffc27a', 1.2);
}
