import { ls, lss, rid } from '../../shared/device.ts';
import { keepOwn } from './device-copy.ts';

/** What a player has made and not saved yet, with the moment it was kept at. */
export type Kept<Work> = Work & { key: string; at?: number };

/** All that lies on the device under a key, the latest first. */
export function allKept<Work>(key: string): Kept<Work>[] {
  const keys = [key, ...storedKeys().filter((each) => each.startsWith(`${key} `))];
  const found = keys.flatMap((each) => {
    const work = ls<Work | null>(each, null);
    return work ? [{ ...work, key: each } as Kept<Work>] : [];
  });
  return found.sort((one, other) => (other.at ?? 0) - (one.at ?? 0));
}

/** A browser that blocks its store doesn't even let anybody ask for it. */
function storedKeys() {
  try {
    return Object.keys(localStorage);
  } catch {
    return [];
  }
}

/** Keeps a work that isn't saved, which may go on with what was `left`. Another tab's stays beside it, under a key of its own. */
export function shelfFor<Work extends object>(key: string, left?: Pick<Kept<object>, 'key' | 'at'>) {
  let place = left?.key ?? key;
  let at = left?.at;
  const isOwn = (there: { at?: number } | null) => there?.at === at;
  return {
    /** Tells whether there was room for it. */
    keep(work: Work) {
      const there = ls<{ at?: number } | null>(place, null);
      if (there && !isOwn(there)) place = `${key} ${rid()}`;
      const now = Date.now();
      const isKept = keepOwn(place, { ...work, at: now });
      // Else what lies there is still the one before.
      if (isKept) at = now;
      return isKept;
    },
    /** It is saved, or nobody wants it any more. */
    clear() {
      if (isOwn(ls(place, null))) lss(place, null);
    },
  };
}
