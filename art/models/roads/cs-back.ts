/*
 * Passes the model to `behind` with a fixed 1.
 */
import type { Model } from '../../kit/model.ts';
import { behind } from './site.ts';

export default function siteBehind(model: Model): void {
  behind(model, 1);
}
