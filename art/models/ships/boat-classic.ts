import { drawHull, type Hull } from '../../kit/hull.ts';
import { DARK, GOLD, material, WHITE } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';

const MAHOGANY = material('#a4552c', { pattern: 'plank', size: 0.35, gloss: 0.5 });
const TEAK = material('#d09a5e', { pattern: 'plank', size: 0.3 });
const CREAM = material('#f6ead0', { gloss: 0.4 });
const GLASS = material('#22384e', { gloss: 0.9, glow: '#ffae45', strength: 1.35 });
const LAMP = material('#fff4d8', { glow: '#ffe9bd', strength: 3 });

const HULL: Hull = {
  length: 16,
  beam: 3.9,
  side: 1.25,
  bow: 0.75,
  stern: 0.6,
  bands: [
    { top: 0.16, paint: material('#8f2f26') },
    { top: 0.86, paint: material('#173a35', { gloss: 0.7 }) },
    { top: 1, paint: GOLD },
  ],
  deck: TEAK,
  rail: 0.25,
};

/** An old steam yacht with a dark green hull, mahogany cabins, a funnel and two masts with bunting. */
export default function classicYacht(model: Model): void {
  drawHull(model, HULL);
  drawCabin(model, [4.6, 1.5, 2.3], { x: -0.4, y: 1 });
  drawCabin(model, [2.6, 1.3, 2.1], { x: -5, y: 1 });
  drawCabin(model, [1.8, 1.4, 1.9], { x: 1, y: 2.6 });
  model.bar([-1.4, 2.6, 0], [-1.8, 5.3, 0], 0.5, CREAM, 14);
  model.bar([-1.74, 4.7, 0], [-1.85, 5.5, 0], 0.54, DARK, 14);
  const masts: Point[] = [
    [4.6, 7.2, 0],
    [-4.2, 6.8, 0],
  ];
  for (const [x, y] of masts) model.bar([x + 0.3, 1.2, 0], [x, y, 0], 0.09, MAHOGANY, 6);
  drawBunting(model, [[7.6, 2.2, 0], ...masts, [-7.6, 1.6, 0]]);
  model.cushion([1.1, 0.4, 1.7], WHITE, { x: 4, y: 1.2 }, 0.12);
  model.ball(0.13, LAMP, { x: 4.6, y: 7.3 }, 1);
  model.light(4.5, { x: -3, y: 2.2 }, '#ffb860', 1.2);
}

function drawCabin(model: Model, [length, height, width]: Point, place: Placement): void {
  model.at(place, () => {
    model.box([length, height, width], MAHOGANY);
    model.box([length * 0.84, height * 0.42, width + 0.06], GLASS, { y: height * 0.38 });
    model.box([length + 0.06, height * 0.42, width * 0.7], GLASS, { y: height * 0.38 });
    model.cushion([length + 0.6, 0.14, width + 0.5], CREAM, { y: height }, 0.05);
  });
}

const FLAGS = ['#e2483a', '#f2c14a', '#f7f1e2', '#3f7fc4'].map((colour) => material(colour));

function drawBunting(model: Model, points: readonly Point[]): void {
  let flag = 0;
  for (const [index, to] of points.slice(1).entries()) {
    const from = points[index] as Point;
    model.bar(from, to, 0.03, DARK, 4);
    const steps = Math.round(Math.hypot(to[0] - from[0], to[1] - from[1]) / 0.95);
    for (let step = 1; step < steps; step++) {
      const share = step / steps;
      const [x, y] = [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share];
      const paint = FLAGS[flag++ % FLAGS.length] ?? WHITE;
      model.box([0.5, 0.5, 0.05], paint, { x, y: y - 0.5 });
    }
  }
}
