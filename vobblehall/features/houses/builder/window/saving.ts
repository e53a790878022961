import type { HouseDesign } from '../../../../../records/houses/house-design.ts';
import { askWhich } from '../../../../map/sync/changes.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { isUnsaved } from '../drafts.ts';
import { change, type Editor } from '../editor.ts';
import type { BuilderMode } from '../mode.ts';
import { isSameHouse, withoutEmpty } from '../same-house.ts';

type Save = NonNullable<BuilderMode['payKorl']>;

export function saveRow(editor: Editor, { update, close }: { update(): void; close(): void }) {
  const { mode } = editor;
  const row = el('footer');
  const price = el('p');
  /** Buttons whose save is still running. The player can draw meanwhile. */
  const running = new Set<HTMLButtonElement>();
  /**
   * All designs that were sent. A payment may arrive long after its timeout, and then isn't another device's change.
   */
  const sent: HouseDesign[] = [];
  let isSaved = false;
  row.append(price);
  const korl =
    mode.payKorl && v3Btn(row, 'Pay with $KORL', (button) => run(mode.payKorl as Save, button), 'ghost');
  const save = v3Btn(row, mode.saveText, (button) => run(mode.save, button));

  async function run(store: Save, button: HTMLButtonElement) {
    running.add(button);
    refresh();
    try {
      if (!(await mayReplace())) return;
      const design = withoutEmpty(editor.d);
      sent.push(design);
      const isStored = await store(design, editor.base);
      if (isStored || isKnown(mode.stored())) editor.base = mode.stored();
      isSaved ||= isStored;
      if (isStored && mode.closesWhenSaved) close();
    } finally {
      running.delete(button);
      update();
    }
  }

  const isKnown = (house: HouseDesign) => [editor.base, ...sent].some((design) => isSameHouse(house, design));

  /** Loads what another device has stored, if there are no unsaved changes. */
  async function loadNewest() {
    const isBusy = () => isUnsaved(editor) || running.size > 0;
    if (isBusy()) return;
    await (mode.loadNewest ?? mode.renew)?.();
    const newest = mode.stored();
    if (isBusy() || isKnown(newest)) return;
    Object.assign(editor, { d: newest, base: newest, past: [], sel: null, moving: false });
    update();
  }

  /** Asks which house to keep if another device has stored one in the meantime. Choosing that one can be undone. */
  async function mayReplace() {
    await mode.renew?.().catch(() => {});
    const newer = mode.stored();
    const choice = isKnown(newer)
      ? 'here'
      : await askWhich('Your house was saved on another device meanwhile.');
    if (choice) editor.base = newer;
    if (choice === 'there') change(editor, newer);
    return choice === 'here';
  }

  function refresh() {
    const { parts, result, isDue, hasKorl } = mode.price(editor.d);
    price.replaceChildren(el('small', null, parts.join(' · ')), el('b', isDue ? null : 'up', result));
    const lock = (button: HTMLButtonElement, isOpen: boolean) => {
      button.disabled = !isOpen || running.has(button);
      button.ariaBusy = String(running.has(button));
    };
    lock(save, isDue || isUnsaved(editor));
    if (korl) lock(korl, isDue && Boolean(hasKorl));
  }
  return { row, refresh, loadNewest, isSaved: () => isSaved };
}
