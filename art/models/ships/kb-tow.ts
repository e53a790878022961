import { drawHull, type Hull } from '../../kit/hull.ts';
import { DARK, material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { onWalls, wallWindow } from '../../kit/walls.ts';
import { LAMP } from './merchant.ts';

const TOWBOAT: Hull = {
  length: 9,
  beam: 3.9,
  side: 1.2,
  bow: 1.2,
  stern: 0.8,
  bands: [
    { top: 0.7, paint: material('#3f8a4f', { gloss: 0.3 }) },
    { top: 1, paint: WHITE },
  ],
  deck: material('#8f5a3c'),
  rail: 0.4,
};
const RUST = material('#9a5a40');
const SAND = material('#ecc878', { pattern: 'rough' });

/** A towboat, and a barge full of sand. */
export default function towAndBarge(model: Model): void {
  model.at({ x: 8 }, () => {
    drawHull(model, TOWBOAT);
    model.cushion([2.6, 2.9, 2.2], WHITE, { x: 0.8, y: 0.8 }, 0.12);
    model.at({ x: 0.8, y: 0.8 }, () =>
      onWalls(model, [2.6, 2.2], (length) => {
        for (const x of [-length / 4, length / 4])
          wallWindow(model, [0.7, 0.7], { x, y: 1.7 }, { bars: 0, lit: 1 });
      }),
    );
    model.cushion([3, 0.2, 2.6], material('#f2b634'), { x: 0.8, y: 3.65 }, 0.07);
    model.cylinder(0.42, 2.6, material('#f2b634'), { x: -1.2, y: 0.8 }, 14);
    model.ball(0.15, LAMP, { x: 0.8, y: 5 }, 1);
    model.cylinder(0.06, 1.2, STEEL, { x: 0.8, y: 3.8 }, 6);
  });
  model.bar([4.6, 1.5, 0], [1.8, 1.7, 0], 0.07, DARK, 5);
  model.at({ x: -5.4 }, () => {
    model.box([14, 1.5, 5.4], RUST);
    model.box([14.2, 0.3, 5.6], shaded(RUST, 1.35), { y: 1.4 });
    model.box([12.6, 0.1, 4.2], DARK, { y: 1.65 });
    for (const x of [-3.8, 0.2, 4])
      model.cylinder([2.2, 0.3], 1.7, SAND, { x, y: 1.6, scale: [1.1, 1, 0.95] }, 14);
    for (const x of [-6.6, 6.6])
      for (const z of [-2.4, 2.4]) model.cylinder(0.2, 0.5, DARK, { x, y: 1.7, z }, 8);
    model.ball(0.16, material('#ff5040', { glow: '#ff3a28', strength: 3 }), { x: -6.8, y: 2.5 }, 1);
  });
}
