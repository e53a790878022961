/*
 * Places the pine of the tree kit in a garden, at scale 0.36.
 */
import { inGarden } from '../../kit/furnish.ts';
import type { Model } from '../../kit/model.ts';
import { pine } from '../../kit/trees.ts';

export default function pineTree(model: Model): void {
  inGarden(model, 1.2, () => pine(model, { scale: 0.36 }));
}
