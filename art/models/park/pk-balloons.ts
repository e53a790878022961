/*
 * Puts a balloon dog on a cart kiosk, posed along x with its nose at the positive end. Nearly all
 * of it goes through drawBalloon, which turns two joint positions and a radius into one stretched
 * ball, so the pose is changed by moving joints.
 */
import { cartKiosk } from '../../kit/kiosk.ts';
import { material } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';

const RUBBER = material('#ff3f7f', { gloss: 0.9, glow: '#ff3f7f', strength: 0.2 });

/** With a balloon dog on its roof. */
export default function balloonCart(model: Model): void {
  cartKiosk(model, material('#3f9fe0'), '#ffb52e', () =>
    towardsTheViewer(model, 0, () => {
      for (const x of [-2.2, 1.6])
        for (const z of [-0.8, 0.8]) drawBalloon(model, [x, 0.7, z], [x, 2.6, z], 0.78);
      // Body, neck, head, ears and tail follow; their joints lie close together so that the
      // rounded ends overlap and look connected.
      drawBalloon(model, [-1.8, 3.5, 0], [1.3, 3.5, 0], 1.05);
      drawBalloon(model, [1.9, 3.9, 0], [2.4, 5.4, 0], 0.75);
      drawBalloon(model, [2.9, 6.2, 0], [4.2, 5.9, 0], 0.8);
      for (const z of [-0.7, 0.7]) drawBalloon(model, [2.2, 6.6, z], [1.7, 7.9, z * 1.3], 0.62);
      drawBalloon(model, [-2.7, 4.4, 0], [-3.5, 6.2, 0], 0.5);
      model.ball(0.32, RUBBER, { x: -3.65, y: 6.9 }, 1);
      model.ball(0.3, material('#7a1f3f'), { x: 5, y: 5.8 }, 1);
    }),
  );
}

function drawBalloon(model: Model, from: Point, to: Point, radius: number): void {
  const [x, y, z] = [0, 1, 2].map((axis) => ((from[axis] ?? 0) + (to[axis] ?? 0)) / 2) as [
    number,
    number,
    number,
  ];
  // The depth difference counts towards the length but not the direction, since the ball is only
  // rolled in the x-y plane.
  const [right, up, near] = [to[0] - from[0], to[1] - from[1], to[2] - from[2]];
  // Lets the ball reach 0.75 radius past both joints. The body spans 3.1 at radius 1.05: (1.55 +
  // 0.7875) / 1.05 gives a stretch of about 2.23.
  const stretch = (Math.hypot(right, up, near) / 2 + radius * 0.75) / radius;
  model.ball(radius, RUBBER, { x, y, z, roll: Math.atan2(up, right), scale: [stretch, 1, 1] }, 3);
}
