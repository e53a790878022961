import type { MyZezoCell, MyZezoCity } from '../../../../../records/worlds/my-zezo/city.ts';
import type { Change } from '../../../../map/sync/changes.ts';
import { keepOwn } from '../../../../map/sync/device-copy.ts';
import { ls } from '../../../../shared/device.ts';
import { UNSENT } from '../state.ts';

/** What the server may not have yet, for the next visit: the page can close at any moment, and the network be away. */
export interface Unsent {
  handle: string;
  /** Since the last answer. */
  changes: Change<MyZezoCell>[];
  /** Since each save that is under way or got no answer. */
  since: { save: string; changes: Change<MyZezoCell>[] }[];
}

/** Everybody's who plays on this device. Earlier versions kept what one of them had left, without a list. */
function allUnsent() {
  return [ls<Unsent | Unsent[]>(UNSENT, [])].flat();
}

export function hasUnsent(handle?: string) {
  return allUnsent().some((unsent) => unsent.handle === handle);
}

/** Keeps what a player has left undone, and tells whether there was room for it; without anything, all of it is done. */
export function keepUnsent(handle: string, left?: Omit<Unsent, 'handle'>) {
  const others = allUnsent().filter((unsent) => unsent.handle !== handle);
  const all = left ? [...others, { handle, ...left }] : others;
  return keepOwn(UNSENT, all.length ? all : null);
}

/** What the last visit left undone in this city. */
export function changesLeft({ handle, saves }: MyZezoCity) {
  const unsent = allUnsent().find((one) => one.handle === handle);
  const arrived = unsent?.since.findLast(({ save }) => saves.includes(save));
  return (arrived ?? unsent)?.changes ?? [];
}
