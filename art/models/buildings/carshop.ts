import { car } from '../../kit/car.ts';
import { planter } from '../../kit/garden.ts';
import { BLACK, GOLD, material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { glazing, prism, roundedPlan, scaledPlan } from '../../kit/towers.ts';
import { WARM_LIGHT } from '../../kit/walls.ts';

const BLUE = material('#2a63b8', { gloss: 0.5, glow: '#3a78d8', strength: 0.2 });
const GLASS = material('#2b4258', { gloss: 0.9 });
const PLAN = roundedPlan([12.6, 9.4], [4.6, 0.1, 0.1, 0.1], 8);

/** A showroom with a round glass corner, and a car on its roof. */
export default function carDealer(model: Model): void {
  paving(model, [15.6, 15.6], material('#a3a5ab', { pattern: 'slab', size: 1.6 }));
  model.at({ x: -1, y: 0.16, z: -2.2 }, () => {
    prism(model, PLAN, 0, 0.4, WHITE);
    glazing(model, PLAN, 0.4, 4, { tint: '#7db8d6', pane: 1.25, lit: 1, light: WARM_LIGHT, bars: WHITE });
    prism(model, scaledPlan(PLAN, 1.08), 4.4, 0.5, WHITE);
    prism(model, scaledPlan(PLAN, 1.05), 4.9, 0.7, BLUE, material('#d8dadb', { pattern: 'slab', size: 1.5 }));
    model.at({ x: -3, y: 5.6, z: -2.4 }, () => drawOffice(model));
    model.at({ x: 1.5, y: 5.6, z: 0.6 }, () => drawPedestal(model));
    for (const [color, x, z, turn] of [
      ['#e5382c', -3.6, 4.74, 0],
      ['#2fa36a', 0.2, 4.74, 0],
      ['#f2b632', 6.34, -2.6, Math.PI / 2],
      ['#e5382c', -3.4, -4.74, Math.PI],
      ['#2a63b8', 3, -4.74, Math.PI],
      ['#f2b632', -6.34, 0, -Math.PI / 2],
    ] as const)
      model.at({ x, y: 0.5, z, turn }, () => drawDisplay(model, color));
    model.light(8, { x: 4, y: 2, z: 6 }, '#ffc070', 1.4);
    model.light(8, { x: -3, y: 2, z: 6.4 }, '#ffc070', 1.4);
  });
  for (const [x, color] of [
    [-5.4, '#f2b632'],
    [-2, '#48a868'],
    [1.4, '#e9eef2'],
  ] as const) {
    model.at({ x, y: 0.16, z: 5.3, turn: -Math.PI / 2, scale: 0.8 }, () =>
      car(model, material(color, { gloss: 0.8 })),
    );
  }
  planter(model, { x: 6.8, z: -6.6, scale: 0.8 });
  streetLamp(model, { x: 4.6, z: 6.8 });
}

/** A new car behind the glass, seen from the side. */
function drawDisplay(model: Model, color: string): void {
  const paint = material(color, { gloss: 0.8, glow: color, strength: 0.7 });
  model.box([3.8, 0.3, 0.2], WHITE);
  model.at({ y: 0.5 }, () => {
    model.slab(
      [
        [-1.7, 0.2],
        [1.75, 0.2],
        [1.7, 0.9],
        [0.9, 1.05],
        [0.35, 1.7],
        [-0.9, 1.7],
        [-1.3, 1.05],
        [-1.7, 1],
      ],
      0.16,
      paint,
    );
    model.slab(
      [
        [-1, 1.08],
        [0.6, 1.08],
        [0.2, 1.55],
        [-0.75, 1.55],
      ],
      0.2,
      GLASS,
    );
    for (const x of [-1, 1])
      model.at({ x, y: 0.25, tilt: Math.PI / 2 }, () => model.cylinder(0.4, 0.24, BLACK, { y: -0.12 }, 16));
  });
}

function drawOffice(model: Model): void {
  const plan = roundedPlan([5.4, 3.6], [0.1, 0.1, 0.1, 0.1]);
  glazing(model, plan, 0, 2.3, { tint: '#7db8d6', pane: 1.3, lit: 1, light: WARM_LIGHT, bars: WHITE });
  prism(model, scaledPlan(plan, 1.12), 2.3, 0.4, BLUE);
}

function drawPedestal(model: Model): void {
  model.cylinder([2.9, 2.6], 0.5, STEEL, {}, 40);
  model.cylinder(2.62, 0.14, material('#fff2cc', { glow: '#ffd27a', strength: 1.8 }), { y: 0.5 }, 40);
  model.cylinder(2.45, 0.14, shaded(BLUE, 1.2), { y: 0.6 }, 40);
  model.at({ y: 0.7, turn: 0.25, scale: 1.3 }, () => {
    const roof = car(model, material('#e5382c', { gloss: 0.9, glow: '#ff5a3a', strength: 0.3 }), {
      length: 4.7,
      body: 0.56,
      cabin: 0.58,
      windows: [-1.75, -0.8, 0.3, 1.3],
    });
    model.box([0.36, 0.08, 2.04], GOLD, { x: -2, y: roof - 0.35 });
  });
}
