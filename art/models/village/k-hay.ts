import { hayBale } from '../../kit/farm.ts';
import type { Model } from '../../kit/model.ts';

/** Three round bales, one on top of the others. */
export default function hayBales(model: Model): void {
  model.lot = 5;
  hayBale(model, { x: -1.7, z: 0.6, turn: 0.25 }, 1.7);
  hayBale(model, { x: 2, z: -0.2, turn: 0.4 }, 1.7);
  hayBale(model, { x: 0.2, y: 2.9, turn: 0.3 }, 1.6);
}
