/*
 * Builds the bread stall by handing marketStall a wood, three counter goods and two callbacks.
 * marketStall runs drawSign in a raised, turned and enlarged frame on the roof, and drawGround
 * last, in the stall's own coordinates. For the view part 'awning' it returns before either
 * callback runs.
 */
import type { View } from '../../catalogue.ts';
import { material, shaded, WOOD } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';
import { goods } from './goods.ts';
import { marketStall } from './stall.ts';

const CRUST = material('#d8862f', { gloss: 0.4, glow: '#ff9a2e', strength: 0.35 });
/** The shape of a pretzel, from one end to the other. */
const TWIST: Point[] = [
  [1.3, -1.5, 0.35],
  [0.5, -0.2, 0.3],
  [-0.6, 0.9, 0],
  [-1.8, 1.2, 0],
  [-2.3, 0, 0],
  [-1.5, -1.3, 0],
  [0, -1.75, 0],
  [1.5, -1.3, 0],
  [2.3, 0, 0],
  [1.8, 1.2, 0],
  [0.6, 0.9, 0.1],
  [-0.5, -0.2, 0.5],
  [-1.3, -1.5, 0.35],
];

/** Bread on the counter and in a basket, and a pretzel on the roof. */
export default function baker(model: Model, view: View): void {
  marketStall(model, view, {
    wood: material('#b87f4a', { pattern: 'plank', size: 0.5 }),
    goods: ['bread', 'bread', 'bread'],
    // TWIST has its loose ends at y -1.5, so negating y puts them at the top. The lift of 2 then
    // keeps the lowest point of the path at 0.8.
    drawSign: () =>
      model.at({ y: 2 }, () =>
        tube(
          model,
          TWIST.map(([x, y, z]): Point => [x, -y, z]),
          0.46,
          CRUST,
        ),
      ),
    drawGround: () => {
      drawBasket(model, { x: 4.6, y: 0.3, z: 5 });
      goods(model, 'bread', { x: -4.4, y: 0.35, z: 5.2, turn: 0.15 });
      for (const [x, y] of [
        [-0.8, 0.3],
        [1, 0.3],
        [0.1, 1.5],
      ] as const)
        model.cushion([1.9, 1.3, 1.4], material('#e8dcc0'), { x, y, z: 5.2 }, 0.45);
    },
  });
}

function drawBasket(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder([1.1, 1.45], 2, material('#c98f4a', { pattern: 'slab', size: 0.3 }), {}, 20);
    model.ring(1.42, 0.17, shaded(WOOD, 1.3), { y: 2, tilt: Math.PI / 2 });
    // Steps of 2.4 radians, close to the golden angle, keep the loaves from lining up. Each leans
    // outward, from radius 0.48 at its foot to 1.2 at its tip, and the tips end at 4.4, 4.7 or 5.
    for (let loaf = 0; loaf < 8; loaf++) {
      const [x, z] = [Math.cos(loaf * 2.4) * 0.8, Math.sin(loaf * 2.4) * 0.8];
      model.bar([x * 0.6, 0.6, z * 0.6], [x * 1.5, 4.4 + (loaf % 3) * 0.3, z * 1.5], 0.34, CRUST, 9);
    }
  });
}
