import { planter } from '../../kit/garden.ts';
import { ringOf } from '../../kit/glass.ts';
import { DARK, GOLD, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { onWalls } from '../../kit/walls.ts';

const BRONZE = material('#2f7a68', { gloss: 0.4 });
const SLABS = material('#d8cfc0', { pattern: 'slab', size: 1.3 });
const ROSE = material('#c46a4e', { pattern: 'slab', size: 0.9 });
const DIAL = material('#fff4d8', { glow: '#ffd892', strength: 2.4 });

/** A clock with four dials on a bronze column. */
export default function townClock(model: Model): void {
  paving(model, [15.7, 15.7], SLABS);
  model.cylinder(5.6, 0.2, ROSE, {}, 48);
  model.cylinder(4.4, 0.24, SLABS, {}, 48);
  for (const [radius, y] of [
    [2.5, 0.2],
    [2, 0.65],
    [1.5, 1.1],
  ] as const)
    model.cylinder(radius, 0.5, WHITE, { y }, 8);
  model.revolve(
    [
      [1.1, 1.6],
      [0.75, 2.2],
      [0.5, 2.8],
      [0.42, 6.4],
      [0.75, 6.9],
      [1.3, 7.3],
    ],
    BRONZE,
    {},
    20,
  );
  for (const y of [2.9, 4.6, 6.3]) model.cylinder(0.62, 0.2, GOLD, { y }, 16);
  drawClock(model);
  for (const [x, , z] of ringOf(4, 5.9, 0, { turn: Math.PI / 4 })) planter(model, { x, z, scale: 1.05 });
  for (const turn of [0, Math.PI / 2, Math.PI, -Math.PI / 2])
    model.at({ turn }, () => {
      bench(model, { x: 0, y: 0.2, z: 3.9, scale: 1.3 });
      streetLamp(model, { x: 2.7, z: 7 });
    });
}

function drawClock(model: Model): void {
  model.at({ y: 7.2 }, () => {
    model.cushion([3.6, 3.6, 3.6], BRONZE, {}, 0.3);
    onWalls(model, [3.6, 3.6], () => {
      model.at({ y: 1.8, tilt: Math.PI / 2 }, () => {
        model.cylinder(1.6, 0.12, GOLD, {}, 28);
        model.cylinder(1.36, 0.18, DIAL, {}, 28);
        for (let hour = 0; hour < 12; hour++) {
          const angle = (hour / 12) * 2 * Math.PI;
          const at = { x: 1.1 * Math.sin(angle), y: 0.16, z: 1.1 * Math.cos(angle) };
          model.box([0.16, 0.06, 0.16], DARK, at);
        }
        model.bar([0, 0.22, 0], [0.66, 0.22, -0.42], 0.1, DARK, 5);
        model.bar([0, 0.22, 0], [-0.1, 0.22, -1.05], 0.08, DARK, 5);
      });
      model.light(7, { y: 1.8, z: 2 }, '#ffcf86', 1);
    });
    model.box([4.1, 0.3, 4.1], GOLD, { y: 3.6 });
    model.cylinder([2.7, 0.5], 1.9, shaded(BRONZE, 1.15), { y: 3.9, turn: Math.PI / 4 }, 4);
    model.cylinder(0.1, 1.5, GOLD, { y: 5.6 }, 6);
    model.ball(0.36, GOLD, { y: 6.2 });
  });
}
