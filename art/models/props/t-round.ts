/*
 * Draws a single round tree, enlarged to 1.4, on a lot of 1.
 */
import type { Model } from '../../kit/model.ts';
import { roundTree } from '../../kit/trees.ts';

export default function roundTreeOnItsOwn(model: Model): void {
  model.lot = 1;
  roundTree(model, { scale: 1.4 });
}
