import { type HouseDesign, readHouse } from '../../../../records/houses/house-design.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { keepOwn } from '../../../map/sync/device-copy.ts';
import { ls, lss } from '../../../shared/device.ts';
import type { Editor } from './editor.ts';
import { isSameHouse } from './same-house.ts';

/** Phones drop pages in the background: what isn't saved yet stays on the device. */
function keyOf(place: string) {
  return `korl-house ${myKey()} ${place}`;
}

/** Where each drawing was kept last. */
const keptAt = new WeakMap<Editor, string>();

interface Draft {
  design: HouseDesign;
  /** The stored house that it was drawn from. */
  base: HouseDesign;
}

export function isUnsaved({ d, base }: Editor) {
  return !isSameHouse(d, base);
}

/** Tells whether the device had room for it. */
export function keepDraft(editor: Editor) {
  const { d: design, base, mode } = editor;
  const { place } = mode;
  const before = keptAt.get(editor) ?? place;
  if (before !== place) lss(keyOf(before), null);
  keptAt.set(editor, place);
  return keepOwn(keyOf(place), isUnsaved(editor) ? ({ design, base } satisfies Draft) : null);
}

/** Goes on with what was drawn last time, a step after what is stored. Tells the player of it. */
export function takeUpDraft(editor: Editor) {
  const draft = ls<Partial<Draft> | null>(keyOf(editor.mode.place), null);
  const design = draft && readHouse(draft.design);
  if (!design || isSameHouse(design, editor.base)) return '';
  editor.past = [editor.d];
  editor.d = design;
  return isSameHouse(draft.base ?? {}, editor.base)
    ? 'This is what you drew last time. It is not saved yet.'
    : 'This is what you drew last time. Another house was saved since: "Undo" shows it.';
}
