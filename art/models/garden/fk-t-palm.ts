/*
 * Places the palm of the tree kit in a garden, at scale 0.48.
 */
import { inGarden } from '../../kit/furnish.ts';
import type { Model } from '../../kit/model.ts';
import { palmTree } from '../../kit/trees.ts';

export default function palm(model: Model): void {
  inGarden(model, 1.5, () => palmTree(model, { scale: 0.48, turn: 0.9 }));
}
