/*
 * Builds the rows of options beside a work: tiles with previews, colours and backdrops. A choice
 * goes out through `set` as a change of one field. Previews aren't drawn here but queued in
 * `repaint`, which the owner of the desk runs. They read `work` only then, so the owner has to
 * change that object in place; a replaced work needs new options.
 */
import type { BackdropRow } from '../../../../../records/creations/colours.ts';
import { choiceOf } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { CRCOL, STU_BG } from '../../kit/colours.ts';
import { crSw } from '../../kit/controls.ts';

type Labels<Value extends string> = readonly (readonly [value: Value, label: string])[];

/** What the options of a work need. Each option saves its value with `set`. */
export interface OptionsPanel<Work> {
  side: HTMLElement;
  work: Work;
  set(change: Partial<Work>): void;
  /** Functions that redraw previews after a change, as soon as there is time. */
  repaint: (() => void)[];
}

/**
 * The names of the fields that hold text. For a ride, this leaves out `bg`, which is a row of
 * values.
 */
type Texts<Work> = { [Field in keyof Work]: Work[Field] extends string ? Field : never }[keyof Work];

/** Options with a preview of each. */
export function pictured<Work, Field extends keyof Work>(
  { side, work, set, repaint }: OptionsPanel<Work>,
  label: string,
  field: Field,
  labels: Labels<Work[Field] & string>,
  draw: (canvas: HTMLCanvasElement, work: Work) => void,
) {
  // `set` is taken off the desk and called on its own, so an implementation can't rely on `this`.
  const choose = (value: Work[Field]) => set({ [field]: value } as unknown as Partial<Work>);
  const row = choiceOf<Work[Field]>(label, labels, work[field], choose);
  row.className = 'crtiles';
  // Tiles and labels are matched by position, so the row must have one child per label, in the
  // same order.
  for (const [index, tile] of [...row.children].entries()) {
    const picture = el('canvas');
    picture.width = picture.height = 128;
    tile.prepend(picture);
    // Copies the work when it runs, not now, and replaces just this field. A tile for the jet thus
    // shows the colours chosen last, on a jet.
    repaint.push(() => draw(picture, { ...work, [field]: labels[index]?.[0] }));
  }
  side.append(el('small', null, label), row);
}

export function colours<Work>({ side, work, set }: OptionsPanel<Work>, label: string, field: Texts<Work>) {
  crSw(side, label, CRCOL, String(work[field]), (colour) =>
    set({ [field]: colour } as unknown as Partial<Work>),
  );
}

/** The backdrops, by their index in `STU_BG`. */
export function backdrops(side: HTMLElement, chosen: number, choose: (index: number) => void) {
  const entries = STU_BG.map(([name], index) => [index, name] as const);
  const row = choiceOf('Background', entries, chosen, choose);
  row.className = 'cpaints';
  for (const [index, button] of [...row.querySelectorAll('button')].entries()) {
    const [name = '', from, to] = STU_BG[index] ?? [];
    // The button shows only its gradient, so the name moves to the tooltip and the label for
    // screen readers.
    Object.assign(button, { ariaLabel: name, title: name, textContent: '' });
    if (name === 'Mint') button.dataset.meantMark = 'Mint green';
    button.style.background = `linear-gradient(135deg, ${from}, ${to})`;
  }
  side.append(el('small', null, 'Background'), row);
}

/** The backdrops, for works that store the whole entry of `STU_BG`. */
export function stages<Work extends { bg: BackdropRow }>({ side, work, set }: OptionsPanel<Work>) {
  // Found by name, as the work holds a copy of the row. An unknown name gives -1, which is the
  // index of no backdrop.
  const chosen = STU_BG.findIndex(([name]) => name === work.bg[0]);
  // Copies the row, so that the work doesn't share an array with `STU_BG`. An index without an
  // entry keeps the current backdrop.
  const choose = (index: number) => set({ bg: [...(STU_BG[index] ?? work.bg)] } as Partial<Work>);
  backdrops(side, chosen, choose);
}
