import type { View } from '../../catalogue.ts';
import { eyes, fourLegs, neck, onMeadow } from '../../kit/herd.ts';
import { BLACK, material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const FUR = material('#d98b45');
const COLLAR = material('#d8402f');

export default function dog(model: Model, view: View): void {
  onMeadow(model, view, (bearing) => {
    fourLegs(model, FUR, { height: 0.36, apart: [0.5, 0.2], thick: 0.05 }, bearing, WHITE);
    model.cushion([0.78, 0.34, 0.3], FUR, { y: 0.3 }, 0.15);
    model.ball(0.14, WHITE, { x: 0.32, y: 0.44, scale: [0.8, 1, 1] }, 1);
    model.bar([-0.36, 0.56, 0], [-0.56, 0.82 + 0.05 * bearing.swing, 0], [0.055, 0.03], FUR, 6);
    neck(model, FUR, { x: 0.28, y: 0.54 }, [0.22, 0.11], 1.3, bearing, () => {
      model.ring(0.11, 0.025, COLLAR, { x: -0.05, y: -0.05, tilt: Math.PI / 2 });
      model.cushion([0.28, 0.24, 0.24], FUR, { x: 0.02, y: -0.04 }, 0.11);
      model.cushion([0.2, 0.13, 0.14], WHITE, { x: 0.2, y: -0.03 }, 0.06);
      model.ball(0.04, BLACK, { x: 0.31, y: 0.07 }, 1);
      eyes(model, 0.14, 0.12, 0.17, 0.026);
      for (const side of [-1, 1])
        model.ball(
          0.08,
          material('#8a4f24'),
          { x: -0.02, y: 0.1, z: side * 0.14, scale: [0.8, 1.5, 0.5] },
          1,
        );
    });
  });
}
