import { choiceOf, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { colourChoice } from '../../building/house-designer/choices.ts';

type Option<Value> = Value | readonly [value: Value, text: string];

/**
 * A row of buttons of which one is selected, such as `crRow(side, 'Speed', [[90, 'Chill'], [118, 'Groove']], 90, set)`.
 */
export function crRow<Value extends string | number | boolean>(
  side: HTMLElement,
  label: string | null,
  options: readonly Option<Value>[],
  current: Value | null,
  pick: (value: Value) => void,
) {
  if (label) side.append(el('small', null, label));
  const entries = options.map((option) =>
    Array.isArray(option) ? (option as [Value, string]) : ([option, String(option)] as [Value, string]),
  );
  side.append(choiceOf<Value | null>(label ?? '', entries, current, (value) => pick(value as Value)));
}

/** A row of colours. */
export function crSw(
  side: HTMLElement,
  label: string,
  colours: readonly string[],
  current: string,
  pick: (colour: string) => void,
) {
  side.append(el('small', null, label), colourChoice(label, [...colours], current, pick));
}

export function crField(
  side: HTMLElement,
  label: string,
  value: string,
  placeholder: string,
  change: (text: string) => void,
  maxLength = 40,
) {
  const field = el('label', 'cfield');
  const input = el('input');
  Object.assign(input, { value, placeholder, maxLength, autocomplete: 'off' });
  input.oninput = () => change(input.value);
  field.append(el('span', null, label), input);
  side.append(field);
  return input;
}

/** Explains what happens to a saved work. `sale` is added where works can be put on chain. */
export function savingHint(saving: string, sale: string) {
  return SETTINGS.creations ? `${saving} ${sale}` : saving;
}

const SAVING = savingHint('Saving is free.', 'Put it onchain in My creations and sell it for $KORL.');

/** The save button. It stays visible while the controls are scrolled. */
export function crSaveBtn(
  side: HTMLElement,
  text: string | null,
  press: (button: HTMLButtonElement) => unknown,
  hint = SAVING,
) {
  const foot = el('footer');
  const button = v3Btn(foot, text || '💾 Save in My creations', press);
  foot.append(el('small', null, hint));
  side.append(foot);
  return button;
}
