/*
 * Builds the labelled fields of the exchange forms. Neither kind keeps a value: the caller passes
 * in the present text and a callback that receives each change.
 */
import { el } from '../../../shared/elements.ts';
import { type NumberRules, numberInput } from '../../../shared/number-input.ts';

interface NumberField extends NumberRules {
  placeholder?: string;
  write(text: string): void;
}

/** Adds a labelled field for a number. Calls `write` on every input. */
export function numberField(
  parent: HTMLElement,
  name: string,
  value: string,
  { placeholder = '', write, ...rules }: NumberField,
) {
  const label = el('label', 'cfield');
  // Whatever isn't a placeholder or `write` is passed on as a rule for the number.
  const input = numberInput(value, write, rules);
  input.placeholder = placeholder;
  label.append(el('span', null, name), input);
  parent.append(label);
  return input;
}

export function listField(
  parent: HTMLElement,
  name: string,
  entries: (readonly [code: string, text: string])[],
  chosen: string,
  choose: (code: string) => void,
) {
  const label = el('label', 'cfield');
  const list = el('select');
  // The list has no visible caption, so its name is given to screen readers.
  list.ariaLabel = name;
  for (const [code, text] of entries) {
    const option = el('option', null, text);
    option.value = code;
    list.append(option);
  }
  // Has to follow the options, as a select can only take the value of an option it already holds.
  list.value = chosen;
  list.onchange = () => choose(list.value);
  label.append(list);
  parent.append(label);
}
