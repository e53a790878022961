import { slot } from '../../../core/slot.ts';

/** The player hears nothing more from somebody, or hears of them again. */
export const blockedSomebody = slot(() => {});
