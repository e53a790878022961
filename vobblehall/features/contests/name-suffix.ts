import { slot } from '../../core/slot.ts';

/** Text after a player's name, such as a title. Features add theirs. */
export const nameSuffix = slot((_handle: string) => '');
