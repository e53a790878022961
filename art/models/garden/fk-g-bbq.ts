/*
 * A kettle on three legs is built up from coals to grate to food, with the open lid hinged at one
 * side and a small shelf at another. The layers depend on fixed heights, so raising the kettle
 * means raising everything above it.
 */
import { inGarden } from '../../kit/furnish.ts';
import { BLACK, DARK, material, STEEL, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const ENAMEL = material('#c9332b', { gloss: 0.9 });
const COALS = material('#3a1a10', { glow: '#ff6a1c', strength: 2 });
const SAUSAGE = material('#b5552c', { gloss: 0.4 });
const STEAK = material('#7a3a22');

/** An open red kettle grill with steaks, sausages and glowing coals. */
export default function barbecue(model: Model): void {
  inGarden(model, 0.9, () => {
    for (const angle of [0.5, 2.6, 4.7])
      model.bar(
        [0.34 * Math.cos(angle), 0, 0.34 * Math.sin(angle)],
        [0.16 * Math.cos(angle), 0.62, 0.16 * Math.sin(angle)],
        0.018,
        STEEL,
      );
    for (const z of [-0.1, 0.1])
      model.at({ x: -0.28, y: 0.09, z: z - 0.02, tilt: Math.PI / 2 }, () =>
        model.cylinder(0.09, 0.04, BLACK, {}, 14),
      );
    model.revolve(
      [
        [0.01, 0.54],
        [0.16, 0.56],
        [0.29, 0.66],
        [0.35, 0.82],
        [0.37, 0.82],
        [0.37, 0.85],
        [0.33, 0.85],
        [0.3, 0.76],
        [0.01, 0.74],
      ],
      ENAMEL,
      {},
      28,
    );
    model.cylinder(0.31, 0.02, COALS, { y: 0.78 }, 24);
    for (let rod = -5; rod <= 5; rod++) {
      // Half the length of a chord in a circle of radius 0.33. The middle rod gets 0.33 and the
      // outermost about 0.137. Offsets must stay below the radius, or the root is not a number.
      const half = Math.sqrt(0.33 ** 2 - (rod * 0.06) ** 2);
      model.bar([-half, 0.86, rod * 0.06], [half, 0.86, rod * 0.06], 0.008, STEEL, 4);
    }
    for (let sausage = 0; sausage < 5; sausage++) {
      const z = -0.22 + sausage * 0.075;
      model.bar([-0.02, 0.885, z], [0.19, 0.885, z + 0.02], 0.026, SAUSAGE, 8);
    }
    for (const [x, z] of [
      [-0.14, -0.08],
      [0.02, 0.2],
    ] as const)
      model.ball(0.1, STEAK, { x, y: 0.885, z, turn: x * 9, scale: [1.1, 0.25, 0.75] }, 2);
    // The frame's origin is the hinge at the kettle's edge. Both shells are shifted by 0.36 inside
    // it, so the roll swings the lid open about its rim and not about its centre.
    model.at({ x: -0.36, y: 0.87, roll: 1.25 }, () => {
      model.revolve(
        [
          [0.37, 0],
          [0.36, 0.06],
          [0.28, 0.2],
          [0.12, 0.28],
          [0.01, 0.29],
        ],
        ENAMEL,
        { x: 0.36 },
        28,
      );
      // The lining runs from the top down, opposite to the outer shell, so that it faces inwards.
      model.revolve(
        [
          [0.01, 0.27],
          [0.12, 0.26],
          [0.27, 0.18],
          [0.35, 0.05],
          [0.36, 0],
        ],
        DARK,
        { x: 0.36 },
        28,
      );
      model.box([0.05, 0.05, 0.16], WOOD, { x: 0.36, y: 0.32 });
    });
    model.at({ x: 0.04, y: 0.8, z: 0.52 }, () => {
      model.box([0.4, 0.03, 0.26], WOOD);
      model.cylinder(0.035, 0.14, material('#e23a2a', { gloss: 0.5 }), { x: -0.1, y: 0.03 }, 10);
      model.cylinder(0.035, 0.13, material('#f5c531', { gloss: 0.5 }), { x: 0, y: 0.03, z: 0.04 }, 10);
    });
    model.light(14, { x: 0.1, y: 1.05, z: 0.1 }, '#ff8a3c', 1.1);
  });
}
