import { drawHull, type Hull } from '../../kit/hull.ts';
import { BLACK, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const ORANGE = material('#ff8a2a', { gloss: 0.4 });
const HULL: Hull = {
  length: 6.4,
  beam: 1.3,
  side: 0.5,
  bow: 0.3,
  stern: 0.1,
  bands: [{ top: 1, paint: ORANGE }],
  deck: material('#ffb25a'),
  rail: 0.02,
};

/** With a paddler in a hat. */
export default function kayak(model: Model): void {
  const [skin, vest] = [material('#8a5a3a'), material('#2f86c0')];
  drawHull(model, HULL);
  model.cylinder(0.42, 0.1, BLACK, { x: -0.4, y: 0.48, scale: [1.5, 1, 1] }, 24);
  model.bar([-0.5, 0.5, 0], [-0.45, 1.3, 0], [0.3, 0.27], vest, 12);
  model.ball(0.27, skin, { x: -0.4, y: 1.72 });
  model.cylinder(0.52, 0.06, material('#f2d98a'), { x: -0.4, y: 1.86 }, 20);
  model.cylinder([0.3, 0.26], 0.25, material('#f2d98a'), { x: -0.4, y: 1.9 }, 16);
  model.at({ x: 0.25, y: 1.15, tilt: 0.42, turn: 0.25 }, () => {
    model.bar([0, 0, -1.9], [0, 0, 1.9], 0.05, BLACK, 6);
    for (const z of [-2.1, 2.1]) model.cushion([0.12, 0.4, 0.75], material('#ffd23f'), { y: -0.2, z }, 0.05);
  });
  for (const z of [-1, 1]) {
    model.bar([-0.45, 1.25, z * 0.28], [0, 0.95, z * 0.6], 0.1, vest, 6);
    model.bar([0, 0.95, z * 0.6], [0.25, 1.15 - z * 0.25, z * 0.6], 0.08, skin, 6);
  }
}
