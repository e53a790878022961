import { inRoom } from '../../kit/furnish.ts';
import { BLACK, DARK, material, painted, shaded, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** A wide screen that shows a film, with loudspeakers and a games console. */
export default function television(model: Model): void {
  inRoom(model, () => {
    model.box([0.42, 0.3, 1.64], painted(WOOD), { x: -0.1, y: 0.1 });
    for (const z of [-0.7, 0.7]) model.box([0.36, 0.1, 0.05], DARK, { x: -0.1, z });
    for (const z of [-0.4, 0.4]) model.box([0.02, 0.22, 0.74], material('#e8d2ac'), { x: 0.12, y: 0.14, z });
    model.box([0.2, 0.04, 0.5], BLACK, { x: -0.12, y: 0.4 });
    model.box([0.06, 0.84, 1.5], BLACK, { x: -0.14, y: 0.46 });
    model.cushion([0.07, 0.5, 0.9], DARK, { x: -0.18, y: 0.5 }, 0.03);
    for (let slat = 0; slat < 5; slat++)
      model.box([0.01, 0.016, 0.5], BLACK, { x: -0.217, y: 0.8 + slat * 0.035 });
    for (const z of [-0.28, -0.2, -0.12])
      model.box([0.012, 0.03, 0.05], material('#d8dde2'), { x: -0.217, y: 0.58, z });
    model.bar([-0.22, 0.58, 0.24], [-0.335, 0.4, 0.34], 0.012, BLACK, 6);
    model.bar([-0.335, 0.4, 0.34], [-0.335, 0.02, 0.34], 0.012, BLACK, 6);
    for (const z of [-0.4, 0.4]) model.box([0.01, 0.2, 0.7], shaded(WOOD, 0.7), { x: -0.312, y: 0.15, z });
    const [sky, sun, sea] = [
      material('#ff8a6a', { glow: '#ff7a5a', strength: 1.4 }),
      material('#ffe28a', { glow: '#ffd86a', strength: 2 }),
      material('#3f5fb8', { glow: '#3f6fe0', strength: 1.2 }),
    ];
    model.box([0.01, 0.76, 1.42], sky, { x: -0.1, y: 0.5 });
    model.at({ x: -0.1, y: 0.86, z: 0.15, roll: -Math.PI / 2 }, () => model.cylinder(0.2, 0.02, sun, {}, 28));
    model.box([0.012, 0.3, 1.42], sea, { x: -0.085, y: 0.5 });
    for (const z of [-0.7, 0.7]) model.cushion([0.16, 0.3, 0.16], BLACK, { x: 0, y: 0.4, z }, 0.03);
    model.light(9, { x: 0.5, y: 0.9 }, '#ff9a7a', 1);
  });
}
