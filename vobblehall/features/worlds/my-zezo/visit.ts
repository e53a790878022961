import { whenCalled } from '../../../core/parts.ts';

/** Opens a player's small city, or the current player's own without a handle. */
export const mcVisit = whenCalled(() => import('./visiting.ts'), 'visitCity');
