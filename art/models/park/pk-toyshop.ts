import { star } from '../../kit/emblems.ts';
import { litPaint } from '../../kit/funfair.ts';
import { kiosk } from '../../kit/kiosk.ts';
import { BLACK, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';

const FUR = material('#c98a4a', { glow: '#ff9f4a', strength: 0.1 });
const SNOUT = material('#f2d3a2');

/** A teddy bear with building blocks. */
export default function toyStall(model: Model): void {
  kiosk(model, material('#e8483f'), '#2f7fd0', () =>
    towardsTheViewer(model, 0, () => {
      drawTeddy(model, { z: 0.2 });
      drawBrick(model, '#ffc62e', { x: -3, z: -0.1, turn: 0.3 });
      drawBrick(model, '#3fae5a', { x: 3, z: -0.1, turn: -0.35 });
      drawBrick(model, '#3f8fe0', { x: 2.9, y: 1.9, z: -0.2, turn: 0.1 });
    }),
  );
}

function drawTeddy(model: Model, place: Placement): void {
  model.at(place, () => {
    model.ball(1.8, FUR, { y: 1.9, scale: [1, 1.1, 0.9] }, 3);
    model.ball(1.2, SNOUT, { y: 1.9, z: 0.75 }, 2);
    model.ball(1.55, FUR, { y: 4.8, scale: [1.1, 1, 1] }, 3);
    model.ball(0.72, SNOUT, { y: 4.4, z: 1.2 }, 2);
    model.ball(0.26, BLACK, { y: 4.7, z: 1.9 }, 1);
    for (const side of [-1, 1]) {
      model.ball(0.62, FUR, { x: side * 1.25, y: 6.1, scale: [1, 1, 0.6] }, 2);
      model.ball(0.36, SNOUT, { x: side * 1.25, y: 6.1, z: 0.3, scale: [1, 1, 0.4] }, 1);
      model.ball(0.2, BLACK, { x: side * 0.6, y: 5.2, z: 1.4 }, 1);
      model.bar([side * 1.3, 3, 0], [side * 2.3, 2.1, 1], 0.6, FUR, 10);
      model.ball(0.64, FUR, { x: side * 2.3, y: 2.1, z: 1 }, 2);
      model.bar([side * 0.9, 0.7, 0.4], [side * 1.4, 0.7, 2], 0.72, FUR, 10);
      model.ball(0.8, SNOUT, { x: side * 1.45, y: 0.75, z: 2.1, scale: [1, 1, 0.5] }, 2);
    }
    for (const side of [-1, 1])
      model.ball(
        0.55,
        litPaint('#e8283f', 0.4),
        { x: side * 0.55, y: 3.4, z: 1.3, scale: [1.1, 0.75, 0.6] },
        1,
      );
  });
}

function drawBrick(model: Model, color: string, place: Placement): void {
  const paint = material(color, { glow: color, strength: 0.12 });
  model.at(place, () => {
    model.cushion([1.8, 1.8, 1.8], paint, {}, 0.2);
    model.box([1.3, 1.3, 0.1], WHITE, { y: 0.25, z: 0.9 });
    star(model, 0.55, shaded(paint, 0.8), { y: 0.9, z: 1 }, 0.1);
  });
}
