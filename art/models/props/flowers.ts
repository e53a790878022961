import { inTurn } from '../../kit/lists.ts';
import { material, PAVING } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const ROWS = ['#f0455f', '#ffcf3f', '#ff8fb5', '#ffffff', '#a770e8', '#ff8a3c'];

/** A wheel of blossoms, each ring in a colour of its own. */
export default function flowers(model: Model): void {
  const green = material('#4f9a34', { pattern: 'leaf' });
  model.cylinder(7.4, 0.2, PAVING, {}, 40);
  model.cylinder(6.8, 0.3, material('#6d4a2f'), {}, 40);
  for (let ring = 0; ring < 7; ring++) {
    const radius = 0.2 + ring * 0.98;
    const count = Math.max(1, Math.round(radius * 7));
    for (let flower = 0; flower < count; flower++) {
      const angle = ((flower + 0.4 * model.random()) / count) * 2 * Math.PI;
      const place = { x: radius * Math.sin(angle), z: radius * Math.cos(angle) };
      const height = 0.75 + 0.25 * model.random() + (6 - ring) * 0.08;
      model.ball(0.36, green, { ...place, y: height - 0.35 }, 0);
      model.ball(0.34, material(inTurn(ROWS, ring)), { ...place, y: height, scale: [1, 0.75, 1] }, 1);
    }
  }
}
