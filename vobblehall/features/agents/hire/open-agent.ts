import { whenCalled } from '../../../core/parts.ts';

/** Opens the sheet on which players hire an agent, by its `slug`. */
export const openAgent = whenCalled(() => import('./hire-sheet.ts'), 'openAgent');

/** The same for the one who writes rules for trading agents. */
export const openTrader = whenCalled(() => import('./hire-sheet.ts'), 'openTrader');
