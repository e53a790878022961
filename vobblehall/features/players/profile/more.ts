import { slot } from '../../../core/slot.ts';

/** Features add their parts to a player's profile here. Runs whenever the panel is rebuilt. */
export const moreOnProfile = slot((_body: HTMLElement, _handle: string) => {});
