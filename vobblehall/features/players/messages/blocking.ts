import { slot } from '../../../core/slot.ts';

/** Runs after the player has blocked or unblocked another one. */
export const blockingChanged = slot(() => {});
