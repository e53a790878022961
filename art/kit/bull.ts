/*
 * Assembles the animal from overlapping balls, bars and cushions inside one `at`, so the caller's
 * placement moves it as a whole. The feet stand on y = 0, and the head has a tilted frame of its
 * own.
 */
import { type Material, shaded } from './material.ts';
import type { Model, Placement, Point } from './model.ts';

/** A charging bull, 4.4 m long. It faces +x. */
export function bull(model: Model, metal: Material, place: Placement): void {
  model.at(place, () => {
    model.ball(1, metal, { x: 0.9, y: 2.1, scale: [1.15, 1.05, 0.82] });
    model.ball(0.9, metal, { x: -0.9, y: 1.95, scale: [1.2, 0.92, 0.78] });
    model.ball(0.62, metal, { x: 1.2, y: 2.85, scale: [1.2, 0.7, 0.8] });
    drawHead(model, metal);
    // Rows hold the x of the leg, its side, and how far the foot lies ahead of the hip. Different
    // values give the stride.
    for (const [x, side, knee] of [
      [1.3, 1, 0.75],
      [1.3, -1, -0.1],
      [-1.3, 1, -0.35],
      [-1.3, -1, 0.3],
    ] as const) {
      drawLeg(model, metal, x, side * 0.52, knee);
    }
    const tail: Point[] = [
      [-1.8, 2.4, 0],
      [-2.4, 2.9, 0.1],
      [-2.5, 3.6, 0.3],
      [-2, 3.9, 0.4],
    ];
    // `slice(1)` shifts the list, so `tail[index]` is the point before `to`: four points make
    // three bars.
    for (const [index, to] of tail.slice(1).entries()) model.bar(tail[index] as Point, to, 0.1, metal);
    model.ball(0.22, metal, { x: -1.9, y: 3.95, z: 0.42 }, 1);
  });
}

function drawHead(model: Model, metal: Material): void {
  model.at({ x: 2.15, y: 2.05, roll: -0.45 }, () => {
    model.cushion([1.15, 0.85, 0.85], metal, { y: -0.4 }, 0.3);
    model.cushion([0.5, 0.55, 0.6], shaded(metal, 0.85), { x: 0.6, y: -0.4 }, 0.2);
    for (const side of [-1, 1]) {
      // Both bars share a point and the thickness 0.13 there, so the horn bends without a step.
      model.bar([-0.2, 0.3, side * 0.35], [0, 0.55, side * 0.95], [0.17, 0.13], metal);
      model.bar([0, 0.55, side * 0.95], [0.5, 1, side * 1.05], [0.13, 0.02], metal);
      model.ball(0.22, metal, { x: -0.3, y: 0.2, z: side * 0.55, scale: [0.5, 0.6, 1.3] }, 1);
    }
  });
}

function drawLeg(model: Model, metal: Material, x: number, z: number, knee: number): void {
  // The joint takes 0.6 of the knee offset: with x = 1.3 and knee = 0.75 it is at 1.75 and the
  // foot at 2.05.
  const joint: Point = [x + knee * 0.6, 1, z * 1.1];
  model.bar([x, 1.8, z], joint, [0.4, 0.24], metal, 10);
  model.bar(joint, [x + knee, 0.12, z * 1.1], [0.22, 0.16], metal, 10);
  model.cylinder([0.24, 0.19], 0.24, shaded(metal, 0.75), { x: x + knee, z: z * 1.1 }, 8);
}
