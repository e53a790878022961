/*
 * Places a lollipop on a stick between two wrapped sweets on a kiosk roof. The two helpers build
 * their shapes around their own origin and take a placement, so the caller alone decides position
 * and roll.
 */
import { kiosk } from '../../kit/kiosk.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';
import { tube } from '../../kit/tube.ts';

const PINK = material('#ff4f8f', { gloss: 0.6 });

/** A huge lollipop between wrapped sweets. */
export default function candyStall(model: Model): void {
  kiosk(model, material('#b9e8f2'), '#35b8c8', () =>
    towardsTheViewer(model, 0, () => {
      model.cylinder(0.3, 4, WHITE, {}, 10);
      drawLollipop(model, 2.9, { y: 5.9 });
      drawSweet(model, '#ffc32e', { x: -2.9, y: 1.1, z: 1.4, roll: 0.5 });
      drawSweet(model, '#8a5be0', { x: 2.9, y: 1.1, z: 1.4, roll: -0.5 });
    }),
  );
}

function drawLollipop(model: Model, radius: number, place: Placement): void {
  // Winds outwards from the centre for 19.5 radians, about three turns. Dividing by 39 makes the
  // last of the 40 steps end at exactly 0.9 of the radius, inside the rim.
  const swirl = Array.from({ length: 40 }, (_, step): Point => {
    const [angle, reach] = [step * 0.5, (step / 39) * radius * 0.9];
    return [reach * Math.cos(angle), reach * Math.sin(angle), 0.5];
  });
  model.at(place, () => {
    // Tipping the cylinder turns its height into depth, so the disc spans z -0.5 to 0.5 and the
    // swirl at 0.5 sits half sunk in its front.
    model.at({ z: -0.5, tilt: Math.PI / 2 }, () => model.cylinder(radius, 1, WHITE, {}, 40));
    model.ring(radius, 0.42, PINK);
    tube(model, swirl, 0.36, PINK);
  });
}

function drawSweet(model: Model, color: string, place: Placement): void {
  const paper = material(color, { gloss: 0.5 });
  model.at(place, () => {
    model.ball(0.95, paper);
    model.ring(0.9, 0.14, WHITE, { turn: Math.PI / 2 });
    // The opposite rolls point the narrow ends inwards, at 0.8 and so within the 0.95 ball, while
    // the wide ends flare outwards.
    for (const side of [-1, 1])
      model.at({ x: side * 0.8, roll: (-side * Math.PI) / 2 }, () =>
        model.cylinder([0.2, 0.85], 1, paper, {}, 8),
      );
  });
}
