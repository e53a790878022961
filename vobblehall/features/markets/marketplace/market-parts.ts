import type { Part } from '../../../core/parts.ts';

/** What adds markets. It comes with the Marketplace: `marketParts.push(part(() => import('./in-marketplace.ts')))`. */
export const marketParts: Pick<Part, 'bring'>[] = [];
