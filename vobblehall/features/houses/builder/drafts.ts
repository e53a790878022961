import { type HouseDesign, readHouse } from '../../../../records/houses/house-design.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { allKept, shelfFor } from '../../../map/sync/unsaved-work.ts';
import type { Editor } from './editor.ts';
import { isSameHouse } from './same-house.ts';

/** Phones drop pages in the background: what isn't saved yet stays on the device. */
const keyOf = (place: string) => `korl-house ${myKey()} ${place}`;

interface Draft {
  design: HouseDesign;
  /** The stored house that it was drawn from. */
  base: HouseDesign;
}

/** All that the player has left unsaved for a place, the latest first. */
export const draftsAt = (place: string) => allKept<Draft>(keyOf(place));

/** Where each drawing is kept, and for which place. */
const shelves = new WeakMap<Editor, { place: string; shelf: ReturnType<typeof shelfFor<Draft>> }>();

export function isUnsaved({ d, base, mode }: Editor) {
  return !isSameHouse(d, base) && !isSameHouse(d, mode.stored());
}

/** Tells whether the device had room for it. */
export function keepDraft(editor: Editor) {
  const { d: design, base, mode } = editor;
  const { place } = mode;
  let kept = shelves.get(editor);
  if (kept?.place !== place) {
    kept?.shelf.clear();
    kept = { place, shelf: shelfFor(keyOf(place)) };
    shelves.set(editor, kept);
  }
  if (isUnsaved(editor)) return kept.shelf.keep({ design, base });
  kept.shelf.clear();
  return true;
}

/** Goes on with what was drawn last time, a step after what is stored. Tells the player of it. */
export function takeUpDraft(editor: Editor) {
  const { place } = editor.mode;
  const key = keyOf(place);
  const [draft] = allKept<Partial<Draft>>(key);
  shelves.set(editor, { place, shelf: shelfFor(key, draft) });
  const design = draft && readHouse(draft.design);
  if (!design || isSameHouse(design, editor.base)) return '';
  editor.past = [editor.d];
  editor.d = design;
  const { base = {} } = draft;
  if (isSameHouse(base, editor.base)) return 'This is what you drew last time. It is not saved yet.';
  // Whoever saves this is asked which one stays.
  editor.base = base;
  return 'This is what you drew last time. Another house was saved since: "Undo" shows it.';
}
