import { DARK, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** Position of the light: the distance from the post and the height. The game draws the beam from there. */
const REACH = 2.9;
const HEIGHT = 10.2;

/** A street lamp whose arm points towards +x. */
export default function streetLampWithArm(model: Model): void {
  const lantern = material('#fff2d2', { glow: '#ffd28a', strength: 3.2 });
  model.lot = 0.4;
  model.cylinder([0.34, 0.28], 0.7, DARK, {}, 8);
  model.cylinder([0.18, 0.13], HEIGHT - 0.9, DARK, {}, 8);
  model.bar([0, HEIGHT - 1, 0], [0.7, HEIGHT + 0.15, 0], 0.13, DARK, 8);
  model.bar([0.7, HEIGHT + 0.15, 0], [REACH - 0.5, HEIGHT + 0.3, 0], 0.12, DARK, 8);
  model.cushion([1.5, 0.3, 0.62], DARK, { x: REACH - 0.1, y: HEIGHT + 0.12 }, 0.12);
  model.cushion([1.2, 0.2, 0.46], lantern, { x: REACH - 0.1, y: HEIGHT - 0.02 }, 0.08);
}
