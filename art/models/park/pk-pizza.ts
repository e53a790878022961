import { kiosk } from '../../kit/kiosk.ts';
import { material } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';

const RADIUS = 3.5;
const SLICES = 8;
const DOUGH = material('#d9953f');
const CHEESE = material('#ffd05a', { glow: '#ffb52e', strength: 0.15 });
const SALAMI = material('#c8341f', { gloss: 0.3 });
const BASIL = material('#3f9a34');

/** A whole pizza, with one slice pulled out. */
export default function pizzaStall(model: Model): void {
  kiosk(model, material('#3f8f4c'), '#2f8a3f', () =>
    towardsTheViewer(model, RADIUS + 0.5, () =>
      model.at({ tilt: -0.25 }, () => {
        for (let slice = 0; slice < SLICES; slice++) {
          const angle = ((slice + 0.5) / SLICES) * 2 * Math.PI;
          const away = slice === 1 ? 1.3 : 0.06;
          drawSlice(model, { x: away * Math.cos(angle), y: away * Math.sin(angle), roll: angle });
        }
      }),
    ),
  );
}

/** A slice along x. Its tip points to the middle of the pizza. */
function drawSlice(model: Model, place: Placement): void {
  const half = Math.PI / SLICES;
  const wedge = (reach: number): FlatPoint[] => [
    [0, 0],
    ...[-1, -0.5, 0, 0.5, 1].map(
      (part): FlatPoint => [reach * Math.cos(part * half), reach * Math.sin(part * half)],
    ),
  ];
  model.at(place, () => {
    model.slab(wedge(RADIUS), 0.5, DOUGH);
    model.slab(wedge(RADIUS - 0.45), 0.2, CHEESE, { z: 0.32 });
    for (const part of [-0.8, -0.4, 0, 0.4, 0.8])
      model.ball(
        0.42,
        DOUGH,
        { x: RADIUS * Math.cos(part * half), y: RADIUS * Math.sin(part * half), z: 0.2 },
        1,
      );
    for (const [x, y] of [
      [1.35, 0.1],
      [2.4, 0.45],
      [2.5, -0.5],
    ] as const)
      model.at({ x, y, z: 0.4, tilt: Math.PI / 2 }, () => model.cylinder(0.42, 0.14, SALAMI, {}, 14));
    model.ball(0.3, BASIL, { x: 1.9, y: -0.2, z: 0.5, roll: 0.6, scale: [1.3, 0.6, 0.4] }, 1);
  });
}
