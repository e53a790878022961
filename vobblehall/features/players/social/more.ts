import { slot } from '../../../core/slot.ts';

/**
 * Features add their parts to the player's activity here, above the gifts or below them. Runs whenever the panel is
 * rebuilt.
 */
export const moreActivity = slot((_body: HTMLElement, _where: 'above' | 'below') => {});
