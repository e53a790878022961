import { inRoom } from '../../kit/furnish.ts';
import { material, STEEL } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const VELVET = material('#e2a02c');

/** A shell of mustard velvet on a swivel base. */
export default function armchair(model: Model): void {
  inRoom(model, () => {
    model.cylinder([0.26, 0.22], 0.04, STEEL, {}, 24);
    model.cylinder(0.04, 0.26, STEEL, {}, 8);
    model.cushion([0.68, 0.2, 0.7], VELVET, { y: 0.26 }, 0.09);
    model.cushion([0.18, 0.62, 0.72], VELVET, { x: -0.28, y: 0.36, roll: 0.2 }, 0.09);
    for (const side of [-1, 1]) model.cushion([0.6, 0.26, 0.13], VELVET, { y: 0.4, z: side * 0.33 }, 0.06);
    model.cushion([0.14, 0.3, 0.36], material('#2f7f8c'), { x: -0.08, y: 0.46, roll: 0.3 }, 0.06);
  });
}
