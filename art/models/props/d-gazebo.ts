/*
 * Stacks a bandstand from eight-sided cylinders around the plot's centre. One ring of eight points
 * places the posts, the bulbs and the railings, so these stay aligned. Furniture, steps, lights
 * and planting follow in their own positions.
 */
import { flowerBed } from '../../kit/garden.ts';
import { ringOf } from '../../kit/glass.ts';
import { GOLD, material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { streetLamp } from '../../kit/street.ts';
import { bush } from '../../kit/trees.ts';

const COPPER = material('#4fa08c', { pattern: 'seam', size: 0.8 });
const LIGHT = material('#fff2d2', { glow: '#ffd28a', strength: 2.8 });

/** A white bandstand with a copper roof, chairs and a string of lights. */
export default function gazebo(model: Model): void {
  model.cylinder(7.2, 0.14, material('#e6d6b4', { pattern: 'slab', size: 0.8 }), {}, 40);
  model.cylinder([5.4, 5.2], 1, WHITE, {}, 8);
  model.cylinder(5, 0.1, WOOD, { y: 1 }, 8);
  for (const [index, [x, , z]] of ringOf(8, 4.6, 0).entries()) {
    model.cylinder(0.24, 4.6, WHITE, { x, y: 1, z }, 10);
    // The factor 1.12 pushes the bulb outwards from its post, away from the centre.
    model.ball(0.3, LIGHT, { x: x * 1.12, y: 5.1, z: z * 1.12 }, 1);
    // Skipping two of the eight sides leaves openings in the railing.
    if (index === 0 || index === 2) continue;
    // The modulo joins the last post, 7, back to post 0.
    const [nextX = 0, , nextZ = 0] = ringOf(8, 4.6, 0)[(index + 1) % 8] ?? [];
    for (const y of [1.5, 2.2]) model.bar([x, y, z], [nextX, y, nextZ], 0.1, WHITE, 5);
  }
  model.cylinder([5.6, 5.8], 0.5, WHITE, { y: 5.5 }, 8);
  // Roof parts stack by height: this one ends at 8.6, just above the lantern's base at 8.5, so no
  // gap shows.
  model.cylinder([6, 1.3], 2.6, COPPER, { y: 6 }, 8);
  model.cylinder(1, 0.9, LIGHT, { y: 8.5 }, 8);
  model.cylinder([1.6, 0.05], 1.9, COPPER, { y: 9.4 }, 8);
  model.ball(0.34, GOLD, { y: 11.4 });
  for (const [x, z] of [
    [0, 1.2],
    [1.6, -0.6],
    [-1.6, -0.6],
  ] as const) {
    model.box([0.8, 0.9, 0.8], material('#c9403a'), { x, y: 1.1, z });
    model.box([0.8, 1.7, 0.14], material('#c9403a'), { x, y: 1.1, z: z - 0.4 });
  }
  for (const turn of [0, Math.PI / 2]) {
    model.at({ turn }, () => {
      model.box([3, 0.4, 1.2], WHITE, { z: 5.6 });
      model.light(9, { y: 4.4, z: 3 }, '#ffc070', 1.4);
    });
  }
  for (const turn of [0.8, 2.4, 3.9, 5.5])
    model.at({ turn }, () => flowerBed(model, [3.2, 1], { z: 6.4 }, 16));
  bush(model, { x: -5.8, z: -5.8, scale: 0.9 });
  streetLamp(model, { x: 6, z: 6 });
}
