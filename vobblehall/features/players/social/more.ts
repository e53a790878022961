import { slot } from '../../../core/slot.ts';

/** Adds to what has happened to a player what other features know of it. It is built again all the time. */
export const moreActivity = slot((_body: HTMLElement) => {});
