import type { MyZezoCity } from '../../../../../records/worlds/my-zezo/city.ts';
import { ls, lss } from '../../../../shared/device.ts';
import { UNSENT } from '../state.ts';
import { type Change, stillOpen } from './changes.ts';

/** What the server may not have yet, for the next visit: the page can close at any moment, and the network be away. */
export interface Unsent {
  handle: string;
  /** Since the last answer. */
  changes: Change[];
  /** Since each save that is under way or got no answer. */
  since: { save: string; changes: Change[] }[];
}

export function keepUnsent(unsent: Unsent | null) {
  lss(UNSENT, unsent);
}

/** What the last visit left undone in this city. Where another device has built meanwhile, that stays. */
export function changesLeft({ handle, saves, data }: MyZezoCity) {
  const unsent = ls<Unsent | null>(UNSENT, null);
  if (unsent?.handle !== handle) return [];
  const arrived = unsent.since.findLast(({ save }) => saves.includes(save));
  return stillOpen(data.c, (arrived ?? unsent).changes);
}
