/*
 * Passes a blue paint and driver number 1 to kart.
 */
import type { Model } from '../../kit/model.ts';
import { kart } from './kart.ts';

export default function blueKart(model: Model): void {
  kart(model, '#2f78e0', 1);
}
