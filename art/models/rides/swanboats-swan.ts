/*
 * Draws one swan boat around its own centre, with its head towards +x. The body is a skin over
 * four outlines, and the neck, head, wings and riders are placed on it by fixed coordinates, so a
 * change to the body's size means moving them too.
 */
import { litPaint, rider } from '../../kit/funfair.ts';
import { BLACK, material } from '../../kit/material.ts';
import type { FlatPoint, Model, Point } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';

const WHITE = material('#fdfbf4', { gloss: 0.5, glow: '#ffd6e8', strength: 0.7 });
const BEAK = litPaint('#ff8a2a', 0.9);

/** A swan boat for two people. */
export default function swan(model: Model): void {
  model.lot = 0;
  // Each row holds a height, a length factor and a width factor. All outlines have 24 points at
  // the same angles, so the skin joins matching points.
  const body: Point[][] = [
    [0, 0.5, 0.75],
    [0.55, 0.95, 1],
    [1.4, 1, 1.02],
    [1.7, 0.86, 0.8],
  ].map(([y = 0, length = 1, width = 1]) =>
    Array.from({ length: 24 }, (_, step): Point => {
      const angle = (step / 24) * 2 * Math.PI;
      // Pulls the five rearmost points up and back to form a tail. The shift grows with height,
      // from 0 at the bottom to 0.9 at the top edge.
      const tail = Math.cos(angle) < -0.8 ? 0.9 * (y / 1.7) : 0;
      return [4 * length * Math.cos(angle) - tail, y + tail, 2.3 * width * Math.sin(angle)];
    }),
  );
  model.skin(body, WHITE);
  model.cylinder(2, 0.2, material('#8fd0e8'), { y: 1.2, x: -0.3, scale: [1.4, 1, 0.86] }, 20);
  const neck: Point[] = [
    [3.1, 1.2, 0],
    [4.4, 2.6, 0],
    [3.5, 4.4, 0],
    [3.7, 5.9, 0],
    [4.7, 6.1, 0],
  ];
  tube(model, neck, 0.62, WHITE);
  model.ball(0.85, WHITE, { x: 4.7, y: 6.1, scale: [1.15, 0.95, 0.95] });
  model.bar([5.3, 6, 0], [6.5, 5.6, 0], [0.42, 0.16], BEAK);
  for (const z of [-0.62, 0.62]) model.ball(0.2, BLACK, { x: 5.1, y: 6.35, z }, 1);
  const wing: FlatPoint[] = [
    [2.2, 0.9],
    [1, 2.9],
    [-1.4, 3.3],
    [-3.8, 3.5],
    [-2.7, 2.5],
    [-2.9, 1.7],
    [-1.4, 0.8],
  ];
  for (const side of [-1, 1]) model.slab(wing, 0.6, WHITE, { z: side * 2, tilt: side * 0.2 }, 0.15);
  for (const side of [-1, 1]) rider(model, side + 3, { x: -0.6, y: 1.3, z: side * 0.88, scale: 0.95 });
  model.light(7, { x: 1, y: 6 }, '#ffb0d4', 0.9);
}
