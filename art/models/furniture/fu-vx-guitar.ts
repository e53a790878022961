import { inRoom } from '../../kit/furnish.ts';
import { BLACK, CREAM, material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const RED = material('#e0232e', { gloss: 0.9 });
const MAPLE = material('#e6b873', { gloss: 0.3 });
const CLOTH = material('#b59a6a', { pattern: 'rough' });

/** Half of the symmetric outline. */
const BODY: readonly FlatPoint[] = [
  [0, 0],
  [0.13, 0.01],
  [0.2, 0.07],
  [0.215, 0.16],
  [0.18, 0.24],
  [0.145, 0.3],
  [0.16, 0.37],
  [0.185, 0.43],
  [0.165, 0.49],
  [0.12, 0.475],
  [0.075, 0.41],
  [0.035, 0.4],
];

/** A red guitar in front of its amplifier. */
export default function guitar(model: Model): void {
  inRoom(model, () => {
    drawAmplifier(model);
    model.at({ x: 0.2, y: 0.06, turn: Math.PI / 2, tilt: -0.16, scale: 1.15 }, () => {
      const left = BODY.map(([x, y]): FlatPoint => [-x, y]).reverse();
      model.slab([...BODY, ...left], 0.07, RED, {}, 0.015);
      const guard: FlatPoint[] = [
        [0.02, 0.4],
        [0.13, 0.4],
        [0.11, 0.3],
        [0.15, 0.17],
        [0.07, 0.1],
        [0.02, 0.2],
      ];
      model.slab(guard, 0.012, WHITE, { z: 0.038 });
      for (const y of [0.16, 0.25, 0.34]) model.box([0.1, 0.032, 0.022], BLACK, { y, z: 0.042 });
      model.box([0.11, 0.045, 0.03], STEEL, { y: 0.08, z: 0.045 });
      for (const [x, y] of [
        [0.1, 0.19],
        [0.12, 0.13],
      ] as const)
        model.ball(0.018, CREAM, { x, y, z: 0.055 }, 1);
      drawNeck(model);
    });
    drawStand(model);
  });
}

function drawNeck(model: Model): void {
  model.box([0.055, 0.62, 0.03], MAPLE, { y: 0.38, z: 0.035 });
  model.box([0.05, 0.6, 0.01], material('#5a3520'), { y: 0.39, z: 0.053 });
  for (let fret = 0; fret < 11; fret++)
    model.box([0.052, 0.006, 0.014], STEEL, { y: 0.43 + fret * 0.05, z: 0.054 });
  const head: FlatPoint[] = [
    [-0.03, 0.99],
    [0.03, 0.99],
    [0.045, 1.05],
    [0.03, 1.17],
    [-0.035, 1.2],
    [-0.055, 1.16],
    [-0.045, 1.05],
  ];
  model.slab(head, 0.028, MAPLE, { z: 0.03 });
  for (let string = 0; string < 6; string++) {
    const x = (string - 2.5) * 0.0085;
    model.bar([x, 0.1, 0.064], [x, 1.02, 0.064], 0.0024, shaded(STEEL, 1.4), 4);
    model.ball(0.013, STEEL, { x: -0.062, y: 1.05 + string * 0.022, z: 0.03 }, 1);
  }
}

function drawAmplifier(model: Model): void {
  model.at({ x: -0.18 }, () => {
    model.cushion([0.3, 0.56, 0.74], BLACK, { y: 0.03 }, 0.03);
    model.box([0.02, 0.38, 0.66], CLOTH, { x: 0.145, y: 0.07 });
    model.box([0.02, 0.085, 0.66], CREAM, { x: 0.146, y: 0.475 });
    for (let knob = 0; knob < 6; knob++)
      model.ball(0.017, BLACK, { x: 0.162, y: 0.517, z: -0.27 + knob * 0.08 }, 1);
    model.ball(
      0.018,
      material('#ff4436', { glow: '#ff3a2a', strength: 2 }),
      { x: 0.162, y: 0.517, z: 0.27 },
      1,
    );
    for (const y of [0.065, 0.455])
      model.box([0.026, 0.012, 0.67], material('#f0c24a', { gloss: 0.6 }), { x: 0.146, y });
    model.bar([0, 0.61, -0.13], [0, 0.61, 0.13], 0.018, BLACK, 8);
  });
}

function drawStand(model: Model): void {
  const metal = shaded(STEEL, 0.55);
  for (const side of [-1, 1]) {
    model.bar([0.13, 0.3, 0], [0.31, 0.01, side * 0.2], 0.013, metal, 6);
    model.bar([0.2, 0.07, side * 0.1], [0.29, 0.09, side * 0.1], 0.013, metal, 6);
  }
  model.bar([0.13, 0.3, 0], [0.02, 0.01, 0], 0.013, metal, 6);
}
