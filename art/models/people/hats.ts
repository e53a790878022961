import type { View } from '../../catalogue.ts';
import { GOLD, material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import lookHead from './look-head.ts';

/** Height of a hat above the middle of the head, whose radius is 0.14. */
const HAIRLINE = 0.08;

/** Creates a recipe for a player's head with a hat. The game draws it instead of the bare head. */
export function hat(draw: (model: Model) => void) {
  return (model: Model, view: View): void =>
    lookHead(model, view, () => model.at({ x: -0.02, y: HAIRLINE, roll: 0.08 }, () => draw(model)));
}

const RED = material('#e84142', { glow: '#e84142', strength: 0.16 });
const LEATHER = material('#8b5a2b', { glow: '#8b5a2b', strength: 0.16 });
const FELT = material('#26222c', { glow: '#3a3550', strength: 0.2, gloss: 0.3 });
const CROWN = { ...GOLD, glow: material('#f5c542', { glow: '#f5c542', strength: 0.55 }).glow };

const POINTS = 6;

export function crown(model: Model): void {
  const ring: [number, number][] = [
    [0.172, -0.01],
    [0.184, 0.09],
    [0.164, 0.09],
    [0.152, 0],
  ];
  model.revolve(ring, CROWN);
  model.ball(0.15, RED, { y: 0.02, scale: [1, 0.6, 1] });
  model.ring(0.178, 0.016, shaded(CROWN, 0.8), { tilt: Math.PI / 2 });
  for (let point = 0; point < POINTS; point++) {
    model.at({ turn: ((point + 0.5) / POINTS) * 2 * Math.PI }, () => {
      model.slab(
        [
          [-0.088, 0],
          [0.088, 0],
          [0, 0.13],
        ],
        0.024,
        CROWN,
        { z: 0.172, y: 0.08, tilt: 0.1 },
      );
      model.ball(0.026, point % 2 ? RED : material('#f7f2e6', { glow: '#fff3d0', strength: 0.4 }), {
        z: 0.186,
        y: 0.218,
      });
    });
  }
}

export function topHat(model: Model): void {
  model.cylinder(0.255, 0.022, FELT, {}, 28);
  model.cylinder([0.16, 0.178], 0.3, FELT, {}, 28);
  model.cylinder([0.164, 0.168], 0.065, RED, { y: 0.02 }, 28);
}

export function cowboyHat(model: Model): void {
  const around = 28;
  const rim = (radius: number, lift: number, height: number) =>
    Array.from({ length: around }, (_, step) => {
      const angle = (-step / around) * 2 * Math.PI;
      const side = Math.sin(angle) ** 2;
      return [
        Math.cos(angle) * radius * 1.08,
        height + lift * side,
        Math.sin(angle) * radius * (1 - 0.12 * lift * 4),
      ] as const;
    });
  model.skin(
    [rim(0.15, 0, -0.012), rim(0.3, 0.1, -0.012), rim(0.3, 0.1, 0.012), rim(0.14, 0, 0.014)],
    LEATHER,
  );
  model.revolve(
    [
      [0.17, 0],
      [0.165, 0.12],
      [0.145, 0.2],
      [0.07, 0.21],
      [0, 0.16],
    ],
    LEATHER,
    { scale: [1.08, 1, 0.92] },
  );
  model.cylinder(0.169, 0.035, shaded(LEATHER, 0.45), { y: 0.008, scale: [1.07, 1, 0.92] }, 28);
}

export function cap(model: Model): void {
  model.ball(0.178, RED, { y: -0.01, scale: [1, 0.9, 0.98] });
  model.ball(0.02, shaded(RED, 0.8), { y: 0.152 }, 1);
  model.cushion([0.19, 0.028, 0.22], shaded(RED, 0.86), { x: 0.19, y: -0.005, roll: -0.1 }, 0.013);
}
