import { whenCalled } from '../../../core/parts.ts';

export const openAgent = whenCalled(() => import('./hire-sheet.ts'), 'openAgent');

/** Opens the agent that writes rules for trading agents. */
export const openTrader = whenCalled(() => import('./hire-sheet.ts'), 'openTrader');
