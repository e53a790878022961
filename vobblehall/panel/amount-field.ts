import { el } from '../shared/elements.ts';
import { readNumber } from '../shared/read-number.ts';

/** Adds a field for coins. The result reads it: whole coins, and 0 for what is no number. */
export function amountField(parent: HTMLElement, placeholder: string) {
  const field = el('label', 'cfield');
  const input = el('input');
  Object.assign(input, { placeholder, inputMode: 'numeric', autocomplete: 'off' });
  input.ariaLabel = placeholder;
  field.append(input);
  parent.append(field);
  return () => Math.floor(readNumber(input.value)) || 0;
}
