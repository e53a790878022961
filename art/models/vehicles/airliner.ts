import type { Material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { drawPlane } from './plane.ts';

/** A plane that matches the size of the airport's gates. */
export default function airliner(model: Model): void {
  drawAirliner(model);
}

export function drawAirliner(model: Model, paint?: Material): void {
  model.lot = 14;
  model.at({ y: 3.2, scale: 1.5 }, () => drawPlane(model, paint));
}
