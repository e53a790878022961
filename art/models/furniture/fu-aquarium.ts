import { inRoom } from '../../kit/furnish.ts';
import { BLACK, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const WATER = material('#5fc8e4', { gloss: 0.7, glow: '#4fc8f0', strength: 0.9 });
const WEED = material('#2f9a5a');
const FISH = [
  [0.95, -0.25, '#ff8a2a'],
  [1.06, 0.34, '#ffd23f'],
  [0.8, 0.5, '#ff5a8a'],
] as const;

/** A tank with three fish and water plants, on a cupboard. */
export default function aquarium(model: Model): void {
  inRoom(model, () => {
    model.box([0.5, 0.55, 1.5], material('#5a3f2c', { pattern: 'plank', size: 0.2 }));
    model.box([0.54, 0.04, 1.56], BLACK, { y: 0.55 });
    model.box([0.48, 0.62, 1.48], WATER, { y: 0.6 });
    model.box([0.52, 0.07, 1.54], BLACK, { y: 1.22 });
    model.box([0.5, 0.09, 1.5], material('#f0d49a'), { y: 0.59 });
    drawLife(model);
    model.at({ turn: Math.PI }, () => drawLife(model));
    model.light(9, { x: 0.5, y: 1 }, '#6fdcff', 0.9);
  });
}

function drawLife(model: Model): void {
  for (const [index, z] of [-0.6, -0.45, 0.2, 0.55].entries()) {
    model.bar([0.25, 0.66, z], [0.25, 0.9 + (index % 2) * 0.15, z + 0.07], [0.035, 0.01], WEED, 5);
  }
  for (const [y, z, color] of FISH) {
    const scales = material(color, { gloss: 0.5 });
    model.ball(0.075, scales, { x: 0.25, y, z, scale: [0.5, 0.8, 1.4] }, 1);
    model.triangles([0.26, y, z + 0.08, 0.26, y + 0.07, z + 0.18, 0.26, y - 0.07, z + 0.18], scales);
  }
}
