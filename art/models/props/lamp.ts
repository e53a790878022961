/*
 * Sets the model's lot and draws a single street lamp.
 */
import type { Model } from '../../kit/model.ts';
import { streetLamp } from '../../kit/street.ts';

export default function lamp(model: Model): void {
  model.lot = 0.4;
  streetLamp(model, {}, 5.2);
}
