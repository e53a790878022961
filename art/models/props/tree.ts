import type { Model } from '../../kit/model.ts';
import { roundTree } from '../../kit/trees.ts';

/** The oldest tree of the street: broad, and already yellow. */
export default function oldTree(model: Model): void {
  model.lot = 1;
  roundTree(model, { scale: [1.5, 1.35, 1.5] }, '#b7a432');
}
