import { inRoom } from '../../kit/furnish.ts';
import { material, shaded, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const COLORS = ['#d8433a', '#2f6fa8', '#f2b634', '#3f9a6a', '#f4efe4', '#8a5fb0', '#e07a34'];

/** Books in every colour, and a plant on top. */
export default function bookshelf(model: Model): void {
  inRoom(model, () => {
    model.box([0.05, 1.9, 0.82], WOOD, { x: -0.15 });
    for (const z of [-0.4, 0.4]) model.box([0.34, 1.9, 0.05], WOOD, { z });
    for (const y of [0, 0.92, 1.82]) model.box([0.03, 0.08, 0.76], shaded(WOOD, 1.2), { x: -0.185, y });
    for (const z of [-0.36, 0.36]) model.box([0.03, 1.9, 0.08], shaded(WOOD, 1.2), { x: -0.185, z });
    for (let shelf = 0; shelf <= 5; shelf++) model.box([0.34, 0.04, 0.82], WOOD, { y: shelf * 0.372 });
    for (let shelf = 0; shelf < 5; shelf++) {
      let z = -0.36;
      while (z < 0.3) {
        const [thick, height] = [0.04 + 0.03 * model.random(), 0.2 + 0.11 * model.random()];
        model.box([0.22, height, thick], material(model.pick(COLORS)), {
          x: 0.01,
          y: shelf * 0.372 + 0.04,
          z: z + thick / 2,
        });
        z += thick + 0.006;
      }
    }
    model.cylinder([0.08, 0.11], 0.14, material('#f4efe4'), { y: 1.9, z: 0.15 }, 12);
    for (let leaf = 0; leaf < 9; leaf++) {
      const angle = leaf * 0.7;
      model.bar(
        [0, 2.02, 0.15],
        [0.16 * Math.cos(angle), 2.12 + 0.08 * (leaf % 3), 0.15 + 0.2 * Math.sin(angle)],
        [0.045, 0.01],
        material('#4f9a34'),
        5,
      );
    }
  });
}
