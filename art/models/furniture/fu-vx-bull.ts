import { IcosahedronGeometry } from 'three';
import { inRoom } from '../../kit/furnish.ts';
import { BLACK, GOLD, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';

const GLASS = material('#7fd3ee', { gloss: 1 });
/** Neighbouring faces differ a lot in brightness, as in cut glass. */
const TONES = [0.5, 0.8, 1.15, 1.5, 2.1];

/** A charging bull of cut glass on black marble, and a china cup. It takes two cells along x. */
export default function glassBull(model: Model): void {
  inRoom(model, () => {
    model.cushion([1.5, 0.2, 0.72], BLACK, {}, 0.03);
    model.box([1.52, 0.02, 0.74], GOLD, { y: 0.15 });
    model.at({ x: -0.04, y: 0.2, scale: 0.225 }, () => {
      cut(model, 1, { x: 0.95, y: 2.1, scale: [1.15, 1.05, 0.85] }, 2);
      cut(model, 0.9, { x: -0.95, y: 1.95, scale: [1.25, 0.92, 0.8] }, 2);
      cut(model, 0.7, { x: 1.1, y: 2.85, scale: [1.3, 0.75, 0.8] }, 1);
      drawHead(model);
      for (const [x, side, knee] of [
        [1.35, 1, 0.5],
        [1.35, -1, -0.1],
        [-1.35, 1, -0.35],
        [-1.35, -1, 0.3],
      ] as const)
        drawLeg(model, x, side * 0.52, knee);
      const tail: Point[] = [
        [-1.9, 2.4, 0],
        [-2.5, 2.9, 0.1],
        [-2.6, 3.6, 0.3],
        [-2.1, 3.95, 0.4],
      ];
      for (const [index, to] of tail.slice(1).entries())
        model.bar(tail[index] as Point, to, 0.1, shaded(GLASS, TONES[index + 1] ?? 1), 5);
      cut(model, 0.26, { x: -2, y: 4, z: 0.42 }, 0);
    });
    drawCup(model, { x: 0.62, y: 0.2, z: -0.2 });
  });
}

/** A ball with flat faces. */
function cut(model: Model, radius: number, place: Placement, detail: number): void {
  const corners = new IcosahedronGeometry(radius, detail).attributes.position?.array ?? [];
  model.at(place, () => {
    for (let face = 0; face < corners.length; face += 9)
      model.triangles(corners.slice(face, face + 9), shaded(GLASS, model.pick(TONES)));
  });
}

function drawHead(model: Model): void {
  model.at({ x: 2.15, y: 2.5, roll: -0.3 }, () => {
    cut(model, 0.62, { scale: [1.15, 0.85, 0.85] }, 1);
    cut(model, 0.36, { x: 0.68, y: -0.1, scale: [1, 0.85, 0.95] }, 1);
    for (const side of [-1, 1]) {
      const horn = shaded(GLASS, 2.3);
      model.bar([-0.2, 0.3, side * 0.35], [0, 0.55, side * 0.98], [0.19, 0.14], horn, 6);
      model.bar([0, 0.55, side * 0.98], [0.55, 1.1, side * 1.08], [0.14, 0.01], horn, 6);
      cut(model, 0.24, { x: -0.32, y: 0.16, z: side * 0.62, scale: [0.5, 0.6, 1.3] }, 0);
    }
  });
}

function drawLeg(model: Model, x: number, z: number, knee: number): void {
  const joint: Point = [x + knee * 0.6, 1, z * 1.1];
  model.bar([x, 1.8, z], joint, [0.42, 0.25], shaded(GLASS, 0.95), 5);
  model.bar(joint, [x + knee, 0.1, z * 1.1], [0.24, 0.17], shaded(GLASS, 1.5), 5);
  model.cylinder([0.27, 0.2], 0.26, shaded(GLASS, 0.6), { x: x + knee, z: z * 1.1 }, 6);
}

function drawCup(model: Model, place: Placement): void {
  const blue = material('#2f62c8', { gloss: 0.6 });
  const china = shaded(WHITE, 1.06);
  model.at(place, () => {
    model.cylinder([0.05, 0.085], 0.015, china, {}, 24);
    model.cylinder([0.03, 0.055], 0.065, china, { y: 0.015 }, 24);
    model.ring(0.05, 0.006, blue, { y: 0.066, tilt: Math.PI / 2 });
    model.ring(0.078, 0.005, blue, { y: 0.016, tilt: Math.PI / 2 });
    model.cylinder(0.048, 0.004, material('#7a4a26'), { y: 0.078 }, 20);
    model.ring(0.02, 0.007, china, { x: 0.04, y: 0.05, z: 0.04, turn: -0.8 });
  });
}
