import { BLACK, material, STEEL } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const LIME = material('#b4e02f', { gloss: 0.7 });
const FOAM = material('#f4fbff');

/** With a driver in an orange vest. */
export default function jetSki(model: Model): void {
  const hull: FlatPoint[] = [
    [-1.7, 0.05],
    [-1.75, 0.55],
    [-0.6, 0.72],
    [0.7, 1.05],
    [1.3, 0.85],
    [2, 0.6],
    [1.5, 0.05],
  ];
  model.at({ scale: 1.45, roll: 0.08 }, () => {
    model.slab(hull, 1.2, LIME, {}, 0.22);
    model.slab(
      [
        [-1.6, 0.3],
        [1.7, 0.45],
        [1.6, 0.55],
        [-1.65, 0.42],
      ],
      1.26,
      BLACK,
    );
    model.cushion([1.5, 0.3, 0.5], BLACK, { x: -0.7, y: 0.68 }, 0.12);
    model.bar([0.5, 1, 0], [0.25, 1.35, 0], 0.07, STEEL, 6);
    model.bar([0.25, 1.35, -0.45], [0.25, 1.35, 0.45], 0.05, BLACK, 6);
    drawRider(model);
  });
  for (let drop = 0; drop < 12; drop++) {
    const reach = 0.4 + drop * 0.16;
    const place = { x: -2.4 - reach, y: 0.2 + 0.7 * Math.sin(drop * 0.28), z: (drop % 3) - 1 };
    model.ball(0.42 - drop * 0.018, FOAM, { ...place, z: place.z * 0.5 * reach }, 1);
  }
}

function drawRider(model: Model): void {
  const [skin, vest] = [material('#d99a6c'), material('#ff7a2a')];
  model.bar([-0.6, 1, 0], [-0.35, 1.7, 0], [0.26, 0.24], vest, 10);
  model.ball(0.24, skin, { x: -0.25, y: 2.05 });
  model.ball(0.25, material('#3a2a20'), { x: -0.32, y: 2.12 });
  for (const z of [-1, 1]) {
    model.bar([-0.35, 1.6, z * 0.24], [0.2, 1.4, z * 0.38], 0.08, skin, 6);
    model.bar([-0.55, 1, z * 0.2], [0.15, 1, z * 0.42], 0.12, material('#2f4a78'), 6);
    model.bar([0.15, 1, z * 0.42], [0, 0.5, z * 0.48], 0.1, skin, 6);
  }
}
