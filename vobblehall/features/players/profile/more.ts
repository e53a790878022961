import { slot } from '../../../core/slot.ts';

/** Adds to a player's profile what other features know of them. It is built again all the time. */
export const moreOnProfile = slot((_body: HTMLElement, _handle: string) => {});
