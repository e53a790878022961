/*
 * Passes a green paint and driver number 2 to kart.
 */
import type { Model } from '../../kit/model.ts';
import { kart } from './kart.ts';

export default function greenKart(model: Model): void {
  kart(model, '#2fae55', 2);
}
