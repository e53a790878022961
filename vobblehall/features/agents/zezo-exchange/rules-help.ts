import { slot } from '../../../core/slot.ts';

/** Below the rules of a trading agent: who helps with them adds a button. */
export const rulesHelp = slot((_box: HTMLElement) => {});
