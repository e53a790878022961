/*
 * Draws a single pine, enlarged to 1.35, on a lot of 1.
 */
import type { Model } from '../../kit/model.ts';
import { pine } from '../../kit/trees.ts';

export default function pineOnItsOwn(model: Model): void {
  model.lot = 1;
  pine(model, { scale: 1.35 });
}
