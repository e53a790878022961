import type { MyZezoCell, MyZezoCity } from '../../../../../records/worlds/my-zezo/city.ts';
import type { Change } from '../../../../map/sync/changes.ts';
import { storeOwn } from '../../../../map/sync/device-copy.ts';
import { ls } from '../../../../shared/device.ts';
import { UNSENT } from '../state.ts';

/** Changes that the server may not have yet. Stored on the device, as the page may close at any moment. */
export interface Unsent {
  handle: string;
  /** Since the last answer. */
  changes: Change<MyZezoCell>[];
  /** Since each save without an answer. */
  since: { save: string; changes: Change<MyZezoCell>[] }[];
}

/** Unsaved changes of all players on this device. Earlier versions stored a single object instead of a list. */
function allUnsent() {
  return [ls<Unsent | Unsent[]>(UNSENT, [])].flat();
}

export function hasUnsent(handle?: string) {
  return allUnsent().some((unsent) => unsent.handle === handle);
}

/** Stores a player's unsaved changes, or deletes them without `left`. Returns whether there was room. */
export function storeUnsent(handle: string, left?: Omit<Unsent, 'handle'>) {
  const others = allUnsent().filter((unsent) => unsent.handle !== handle);
  const all = left ? [...others, { handle, ...left }] : others;
  return storeOwn(UNSENT, all.length ? all : null);
}

/** Returns the changes of the last visit that the server doesn't have yet. */
export function unsentChanges({ handle, saves }: MyZezoCity) {
  const unsent = allUnsent().find((one) => one.handle === handle);
  const arrived = unsent?.since.findLast(({ save }) => saves.includes(save));
  return (arrived ?? unsent)?.changes ?? [];
}
