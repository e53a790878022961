/*
 * Passes a yellow paint and driver number 3 to kart.
 */
import type { Model } from '../../kit/model.ts';
import { kart } from './kart.ts';

export default function yellowKart(model: Model): void {
  kart(model, '#ffc62e', 3);
}
