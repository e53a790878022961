import { myKey } from '../../../map/plots/identity.ts';
import { readUnsaved, type StoredWork } from '../../../map/sync/unsaved-work.ts';
import { lss } from '../../../shared/device.ts';

export interface Unsaved {
  maker: string;
  /** The id of its draft. Null for a new work. */
  draft: number | null;
  /** The version of the draft that it is based on. */
  version?: number | undefined;
  name: string;
  work: unknown;
}

const storageKeyOf = (player: string) => `korl-making ${player}`;

type WorkKey = Pick<Unsaved, 'maker' | 'draft'>;

/** Drafts have the same key for all makers, as a photo may have been saved as a meme. */
export function unsavedKey({ maker, draft }: WorkKey, player: string) {
  return `${storageKeyOf(player)} ${draft === null ? `${maker} new` : `draft ${draft}`}`;
}

/** Returns all unsaved works of the player on this device, the latest first. */
export function allUnsaved(player = myKey()) {
  return readUnsaved<Unsaved>(storageKeyOf(player));
}

/** Returns the unsaved changes to a draft, or a maker's unsaved new work. Earlier versions stored drafts by maker. */
export function unsavedOf(work: WorkKey, player: string) {
  const [left] = readUnsaved<Unsaved>(unsavedKey(work, player));
  return left ?? allUnsaved(player).find(({ draft }) => draft !== null && draft === work.draft);
}

/** Makes a work the latest, which its maker opens next. */
export function makeLatest({ key, ...work }: StoredWork<object>) {
  lss(key, { ...work, at: Date.now() });
}
