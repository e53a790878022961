import { brilliant } from '../../kit/emblems.ts';
import { curtainWall } from '../../kit/facades.ts';
import { flowerBed } from '../../kit/garden.ts';
import { ringOf, tintedGlass } from '../../kit/glass.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { bush } from '../../kit/trees.ts';
import { cornice, onWalls, steps, WARM_LIGHT } from '../../kit/walls.ts';

const MARBLE = material('#f3ead9', { pattern: 'stone', size: 0.7 });
const PRONG = material('#f2bd45', { gloss: 0.9, glow: '#ffb030', strength: 0.5 });
const LIGHTS = ['#8fe6ff', '#ffd795', '#c8f4ff', '#ffb64e'];
const RADIUS = 8.6;

/** A huge cut diamond on a marble hall. */
export default function diamondTower(model: Model): void {
  paving(model, [15.6, 15.6]);
  drawHall(model);
  const y = 6.4;
  brilliant(model, RADIUS, 1.25, () => tintedGlass(model, { tint: '#3fc0e6', lit: 0.4, light: LIGHTS }), {
    y: y + 0.6,
    turn: Math.PI / 8,
  });
  for (const [x, , z] of ringOf(4, 1, 0)) {
    model.bar([x * 2.8, y - 0.4, z * 2.8], [x * 5.8, y + 5, z * 5.8], 0.34, PRONG);
    model.bar([x * 5.8, y + 5, z * 5.8], [x * 8.3, y + 8.2, z * 8.3], 0.34, PRONG);
    model.ball(0.62, PRONG, { x: x * 8.2, y: y + 8.6, z: z * 8.2 });
  }
  model.light(10, { x: 3, y: y + 1, z: 7 }, '#7fe0ff', 1);
  model.light(10, { x: 7, y: y + 1, z: 3 }, '#7fe0ff', 1);
  flowerBed(model, [5, 1.2], { x: -4.6, y: 0.16, z: 6.9 });
  bush(model, { x: 6.6, z: 6.6, scale: 0.8 });
  bush(model, { x: 6.8, z: -6.6, scale: 0.75 });
  streetLamp(model, { x: 3.9, z: 7.1 });
  streetLamp(model, { x: 7.1, z: 1.4 });
  bench(model, { x: 7.1, z: -2.6, turn: Math.PI / 2 });
}

function drawHall(model: Model): void {
  const size = [9.6, 9.6] as const;
  steps(model, [11.4, 11.4], 3, { y: 0.1 }, WHITE);
  model.box([size[0], 4, size[1]], MARBLE, { y: 0.6 });
  onWalls(model, size, () => {
    const glazing = { tint: '#49a9c9', lit: 0.9, light: WARM_LIGHT, frame: PRONG, fin: 0.25 };
    curtainWall(model, 6.6, { columns: 5, rows: 1, floor: 3, y: 1 }, glazing);
    for (const x of [-4.1, 4.1]) model.box([1.1, 4, 0.35], WHITE, { x, y: 0.6, z: 0.1 });
    model.light(6, { y: 2, z: 2 }, '#ffbe70', 1);
  });
  const roof = cornice(model, size, 4.4, WHITE);
  model.cylinder([4.6, 3], 1, MARBLE, { y: roof }, 8);
  model.cylinder(3.1, 0.5, PRONG, { y: roof + 1 }, 24);
}
