/*
 * Sets the model's lot and draws one enlarged palm.
 */
import type { Model } from '../../kit/model.ts';
import { palmTree } from '../../kit/trees.ts';

export default function palmTreeOnItsOwn(model: Model): void {
  model.lot = 1;
  palmTree(model, { scale: 1.6 });
}
