/*
 * Passes a red paint and driver number 0 to kart.
 */
import type { Model } from '../../kit/model.ts';
import { kart } from './kart.ts';

export default function redKart(model: Model): void {
  kart(model, '#e8392f', 0);
}
