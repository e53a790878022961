import { ls, lss, rid } from '../../shared/device.ts';
import { storeOwn } from './device-copy.ts';

/** Work that the player hasn't saved yet, and when it was stored. */
export type StoredWork<Work> = Work & { key: string; at?: number };

/** All unsaved work under a key, the latest first. */
export function readUnsaved<Work>(key: string): StoredWork<Work>[] {
  const keys = [key, ...storedKeys().filter((each) => each.startsWith(`${key} `))];
  const found = keys.flatMap((each) => {
    const work = ls<Work | null>(each, null);
    return work ? [{ ...work, key: each } as StoredWork<Work>] : [];
  });
  return found.sort((one, other) => (other.at ?? 0) - (one.at ?? 0));
}

/** If the browser blocks its storage, even reading the keys fails. */
function storedKeys() {
  try {
    return Object.keys(localStorage);
  } catch {
    return [];
  }
}

/** Stores unsaved work, which may continue what was `left`. Work of another tab gets its own key. */
export function unsavedStore<Work extends object>(
  key: string,
  left?: Pick<StoredWork<object>, 'key' | 'at'>,
) {
  let place = left?.key ?? key;
  let at = left?.at;
  const isOwn = (stored: { at?: number } | null) => stored?.at === at;
  return {
    /** Returns false if there was no room. */
    store(work: Work) {
      const stored = ls<{ at?: number } | null>(place, null);
      if (stored && !isOwn(stored)) place = `${key} ${rid()}`;
      const now = Date.now();
      const isStored = storeOwn(place, { ...work, at: now });
      // If storing has failed, the previous version is still there.
      if (isStored) at = now;
      return isStored;
    },
    /** Call this when the work is saved or discarded. */
    clear() {
      if (isOwn(ls(place, null))) lss(place, null);
    },
  };
}
