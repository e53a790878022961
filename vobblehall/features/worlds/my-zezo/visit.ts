import { whenCalled } from '../../../core/parts.ts';

/** Opens a player's small city, the own one without a name. */
export const mcVisit = whenCalled(() => import('./visiting.ts'), 'visitCity');
