/*
 * Builds a heap of 330 straws with a fork and a rake stuck in it. Each tool is drawn from its
 * head, which is the origin of its callback, with the handle running down into the hay.
 */
import { atPersonScale } from '../../kit/farm.ts';
import { material, STEEL, shaded, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** A fork and a rake in a heap of hay. */
export default function pitchfork(model: Model): void {
  atPersonScale(model, 3.6, () => {
    for (let straw = 0; straw < 330; straw++) {
      // The square root keeps the straws evenly dense; the height falls with the square of the
      // reach, from 0.62 in the middle to almost 0 at the rim.
      const [angle, reach] = [straw * 2.4, Math.sqrt(straw / 330)];
      const paint = shaded(material('#ecc452'), 0.65 + 0.6 * model.random());
      const at = {
        x: 0.9 * reach * Math.cos(angle),
        y: 0.62 * (1 - reach * reach),
        z: 0.9 * reach * Math.sin(angle),
      };
      model.at({ ...at, turn: model.random() * 6, roll: 0.4 * model.random() }, () =>
        model.box([0.55, 0.04, 0.05], paint),
      );
    }
    // The head is at 2.3 and the handle is 1.9 long, so it ends near 0.4, inside the heap.
    model.at({ x: 0.1, y: 2.3, z: 0.2, roll: 0.18, tilt: -0.1 }, () => {
      model.bar([0, 0, 0], [0, -1.9, 0], 0.05, WOOD, 6);
      model.box([0.5, 0.06, 0.06], STEEL);
      for (const x of [-0.22, -0.07, 0.08, 0.22])
        model.bar([x, 0, 0], [x, 0.55, 0.06], [0.03, 0.015], STEEL, 5);
    });
    model.at({ x: -0.4, y: 2, z: -0.1, roll: 0.45 }, () => {
      model.bar([0, 0, 0], [0, -1.8, 0], 0.045, shaded(WOOD, 1.3), 6);
      model.box([0.8, 0.08, 0.07], WOOD);
      for (let tooth = 0; tooth < 6; tooth++)
        model.box([0.04, 0.05, 0.22], WOOD, { x: tooth * 0.14 - 0.35, z: 0.1 });
    });
  });
}
