import { drawHull, type Hull } from '../../kit/hull.ts';
import { material, STEEL, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { LAMP } from './merchant.ts';
import { sail } from './sails.ts';

const HULL: Hull = {
  length: 9.6,
  beam: 2.9,
  side: 0.95,
  bow: 0.6,
  stern: 0.7,
  bands: [
    { top: 0.18, paint: material('#2f6fa8') },
    { top: 0.8, paint: material('#fbf8f0', { gloss: 0.5 }) },
    { top: 1, paint: material('#2f6fa8') },
  ],
  deck: WOOD,
  rail: 0.12,
};

/** White sails, one with a sun on it. */
export default function sailingBoat(model: Model): void {
  drawHull(model, HULL);
  model.cushion([3.2, 0.7, 1.5], WHITE, { x: 0.8, y: 0.9 }, 0.2);
  model.box([2.2, 0.25, 1.54], material('#22384e', { gloss: 0.9, glow: '#ffae45', strength: 1.3 }), {
    x: 0.8,
    y: 1.15,
  });
  model.cylinder([0.11, 0.06], 11, STEEL, { x: 0.9, y: 1 }, 8);
  model.bar([0.9, 2.2, 0], [-3.9, 2.3, 0.5], 0.08, STEEL, 6);
  sail(model, [0.8, 2.35, 0], [-3.8, 2.4, 0.5], [0.8, 11.8, 0], WHITE);
  sail(model, [4.6, 1.8, 0], [1.2, 2.2, 0.4], [1, 10.4, 0], material('#ffb52e'), 0.8);
  model.box([1.8, 0.25, 2], material('#b9854f'), { x: -2.8, y: 0.85 });
  model.ball(0.12, LAMP, { x: 0.9, y: 12 }, 1);
}
