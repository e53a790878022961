import { whenCalled } from '../../../core/parts.ts';

export const openBuilder = whenCalled(() => import('./window/window.ts'), 'openWindow');
