import type { View } from '../../catalogue.ts';
import { eyes, fourLegs, neck, onMeadow, PINK } from '../../kit/herd.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const MUD = material('#8a6038');

export default function pig(model: Model, view: View): void {
  onMeadow(model, view, (bearing) => {
    fourLegs(model, PINK, { height: 0.36, apart: [0.72, 0.34], thick: 0.085 }, bearing, MUD);
    model.cushion([1.15, 0.62, 0.62], PINK, { y: 0.3 }, 0.29);
    model.ball(0.2, MUD, { x: -0.2, y: 0.42, z: 0.2, scale: [1.3, 0.6, 0.7] }, 1);
    model.ring(0.07, 0.025, shaded(PINK, 0.9), { x: -0.62, y: 0.68, turn: 0.5 });
    neck(model, PINK, { x: 0.42, y: 0.6 }, [0.16, 0.25], 0.75, bearing, () => {
      model.cushion([0.42, 0.42, 0.44], PINK, { x: 0.06, y: -0.2 }, 0.19);
      model.cylinder(0.12, 0.14, shaded(PINK, 0.82), { x: 0.24, y: -0.04, roll: -Math.PI / 2 }, 12);
      eyes(model, 0.22, 0.08, 0.3, 0.035);
      for (const side of [-1, 1])
        model.ball(0.12, shaded(PINK, 0.88), { x: 0.08, y: 0.2, z: side * 0.17, scale: [0.5, 1, 0.9] }, 1);
    });
  });
}
