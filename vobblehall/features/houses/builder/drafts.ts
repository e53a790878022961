import { type HouseDesign, readHouse } from '../../../../records/houses/house-design.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { readUnsaved, unsavedStore } from '../../../map/sync/unsaved-work.ts';
import type { Editor } from './editor.ts';
import { isSameHouse } from './same-house.ts';

/** Stores unsaved houses on the device, as phones unload pages in the background. */
const keyOf = (place: string) => `korl-house ${myKey()} ${place}`;

interface Draft {
  design: HouseDesign;
  /** The stored house that the draft is based on. */
  base: HouseDesign;
}

/** Returns all drafts for a place, the latest first. */
export const draftsAt = (place: string) => readUnsaved<Draft>(keyOf(place));

/** Where the draft of each editor is stored, and for which place. */
const shelves = new WeakMap<Editor, { place: string; shelf: ReturnType<typeof unsavedStore<Draft>> }>();

export function isUnsaved({ d, base, mode }: Editor) {
  return !isSameHouse(d, base) && !isSameHouse(d, mode.stored());
}

/** Returns false if the device has no space left. */
export function storeDraft(editor: Editor) {
  const { d: design, base, mode } = editor;
  const { place } = mode;
  let entry = shelves.get(editor);
  if (entry?.place !== place) {
    entry?.shelf.clear();
    entry = { place, shelf: unsavedStore(keyOf(place)) };
    shelves.set(editor, entry);
  }
  if (isUnsaved(editor)) return entry.shelf.store({ design, base });
  entry.shelf.clear();
  return true;
}

/** Restores the last draft, as a step that can be undone. Returns a message for the player. */
export function restoreDraft(editor: Editor) {
  const { place } = editor.mode;
  const key = keyOf(place);
  const [draft] = readUnsaved<Partial<Draft>>(key);
  shelves.set(editor, { place, shelf: unsavedStore(key, draft) });
  const design = draft && readHouse(draft.design);
  if (!design || isSameHouse(design, editor.base)) return '';
  editor.past = [editor.d];
  editor.d = design;
  const { base = {} } = draft;
  if (isSameHouse(base, editor.base)) return 'This is what you drew last time. It is not saved yet.';
  // Makes the next save ask which of the two houses to keep.
  editor.base = base;
  return 'This is what you drew last time. Another house was saved since: "Undo" shows it.';
}
