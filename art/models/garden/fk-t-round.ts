/*
 * Makes a maple from the close-up tree, scaled slightly taller than wide.
 */
import { inGarden } from '../../kit/furnish.ts';
import type { Model } from '../../kit/model.ts';
import { leafyTree } from './leafy-tree.ts';

export default function maple(model: Model): void {
  inGarden(model, 1.5, () => leafyTree(model, [0.42, 0.45, 0.42], '#67b035'));
}
