import { slot } from '../../core/slot.ts';

/** What stands behind a player's name. */
export const behindName = slot((_handle: string) => '');
