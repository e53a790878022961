import { slot } from '../../../core/slot.ts';

/** Below the rules of a trading agent. Features add buttons here. */
export const rulesHelp = slot((_box: HTMLElement) => {});
