import { hedge } from '../../kit/garden.ts';
import type { Model } from '../../kit/model.ts';
import { bush, roundTree } from '../../kit/trees.ts';

/** Fills an empty plot's side of the street: a clipped hedge with a tree behind it. */
export default function hedgeAlongStreet(model: Model): void {
  hedge(model, [-7.9, 0], [7.9, 0], 1.7, 1.2);
  roundTree(model, { x: -3.4, z: -2.4, scale: 0.8 });
  bush(model, { x: 3.4, z: -1.8, scale: 1.1 }, '#6fae3e');
}
