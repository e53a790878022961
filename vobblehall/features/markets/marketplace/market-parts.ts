import type { Part } from '../../../core/parts.ts';

/**
 * Code that adds markets, and is loaded with the Marketplace: `marketParts.push(part(() =>
 * import('./in-marketplace.ts')))`.
 */
export const marketParts: Pick<Part, 'load'>[] = [];
