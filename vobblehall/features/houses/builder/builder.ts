import { whenCalled } from '../../../core/parts.ts';

/** Opens the house builder over the map. Its files come with the first house. */
export const openBuilder = whenCalled(() => import('./window/window.ts'), 'openWindow');
