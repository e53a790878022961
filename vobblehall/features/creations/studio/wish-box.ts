import { MAX_PROMPT_LENGTH } from '../../../../records/creations/renders.ts';
import { toast } from '../../../core/message.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { sendByEnter } from '../../../shared/ime-keys.ts';
import type { Generated } from '../generator/generate.ts';
import { VXHINTS } from '../generator/hints.ts';
import { type ModelWork, modeOf } from './work.ts';

interface WishHandlers {
  wish(): string;
  change(wish: string): void;
  example(): string;
  /** Builds the wish, or another version of it. */
  build(isAnother: boolean): void;
}

export function wishBox({ wish, change, example, build }: WishHandlers) {
  const form = el('form', 'stwish');
  const field = el('label', 'cfield');
  const text = el('textarea');
  Object.assign(text, { rows: 2, maxLength: MAX_PROMPT_LENGTH, enterKeyHint: 'go' });
  text.oninput = () => change(text.value);
  sendByEnter(text);
  field.append(el('span', null, '✨ Describe your idea'), text);
  const row = el('div', 'crow');
  const render = v3Btn(row, '✨ Render it', () => {});
  render.type = 'submit';
  const another = v3Btn(row, '🎲 Another version', () => build(true), 'ghost');
  form.onsubmit = (event) => {
    event.preventDefault();
    // Closes the keyboard of a phone, which would hide the model.
    text.blur();
    build(false);
  };
  form.append(field, row);
  return {
    form,
    /** Once the wish is built, its button is no longer highlighted. */
    show(isBuilt: boolean) {
      if (text.value !== wish()) text.value = wish();
      text.placeholder = `e.g. ${example()}`;
      another.hidden = !isBuilt;
      render.classList.toggle('ghost', isBuilt);
    },
  };
}

export function exampleFor(making: ModelWork) {
  return VXHINTS[modeOf(making)][0] as string;
}

export function askForWish(making: ModelWork) {
  toast(`Describe your idea first, for example: ${exampleFor(making)}`);
}

export function explainMissing(making: ModelWork, { found, lost, isFull }: Generated) {
  if (!found) return suggestWords(making);
  const missing = [
    lost && `I can't build ${lost.join(', ')} yet.`,
    isFull && 'Four things are the most that fit.',
  ].filter(Boolean);
  if (missing.length) toast(missing.join(' '));
}

function suggestWords(making: ModelWork) {
  const hints = VXHINTS[modeOf(making)].slice(0, 3).join(', ');
  const result =
    making.cat === 'building'
      ? "I don't know that building yet, so I made a tower."
      : 'I made an abstract sculpture.';
  toast(`${result} Try words like: ${hints}`);
}
