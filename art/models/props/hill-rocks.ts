/*
 * Heaps overlapping boulders into a hill, lays flattened grass balls on the upper ones and plants
 * trees there. Bushes and small flowers go around the foot. Tree heights are fixed numbers, so
 * moving a boulder or grass cap means moving its tree as well.
 */
import { boulder } from '../../kit/boulder.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bush, pine, roundTree } from '../../kit/trees.ts';

const ROCK = material('#b9ab94', { pattern: 'rough' });
const GRASS = material('#7cbf45', { pattern: 'lawn', size: 0.5 });
const HEATHER = ['#c56fc0', '#e39ad2', '#f3c84a'].map((colour) => material(colour));

/** A rocky hill with grass and pines. */
export default function hillRocks(model: Model): void {
  for (const [x, y, z, radius] of [
    [-2.4, 0.6, -2.6, 4],
    [1.8, 0.4, -3, 3.6],
    [-4.6, 0, 1, 2.4],
    [4.4, 0, 0, 2.3],
    [0.2, 2.6, -3.6, 3.2],
    [2.2, 0, 3.4, 1.5],
    [-1.6, 0, 4.2, 1.1],
  ] as const)
    boulder(model, radius, ROCK, { x, y, z });
  for (const [x, y, z, size] of [
    [0, 4.9, -3.8, 2.4],
    [-3, 3.7, -3, 2],
    [3, 3.1, -3.4, 1.7],
  ] as const)
    model.ball(size, GRASS, { x, y, z, scale: [1, 0.34, 0.9] });
  pine(model, { x: 0.2, y: 5.2, z: -4, scale: 0.95 });
  pine(model, { x: -3.4, y: 4, z: -3.4, scale: 0.7 });
  roundTree(model, { x: 3.6, y: 3, z: -4, scale: 0.5 });
  bush(model, { x: -5.2, z: 3.6, scale: 0.9 });
  bush(model, { x: 5, z: 2.8, scale: 0.7 });
  for (let flower = 0; flower < 26; flower++) {
    // Half a turn keeps z at or above 0, so flowers grow on one side of the hill, 4.4 to 6.8 from
    // the centre.
    const angle = model.random() * Math.PI;
    const away = 4.4 + 2.4 * model.random();
    const place = { x: Math.cos(angle) * away, y: 0.25, z: Math.sin(angle) * away };
    model.ball(0.24, model.pick(HEATHER), place, 0);
  }
}
