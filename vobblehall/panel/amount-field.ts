import { el } from '../shared/elements.ts';
import { type NumberRules, numberIn, takeNumbers } from '../shared/number-input.ts';

/** Adds a field for coins. Returns a function that reads whole coins, or NaN if the field isn't valid. */
export function amountField(
  parent: HTMLElement,
  placeholder: string,
  rules: NumberRules,
  label = placeholder,
) {
  const field = el('label', 'cfield');
  const input = takeNumbers(el('input'), rules);
  input.placeholder = placeholder;
  input.ariaLabel = label;
  input.dataset.amount = label;
  field.append(input);
  parent.append(field);
  return () => numberIn(input);
}

/** Clears the field after a payment. A rebuilt panel keeps typed text, so another press would pay again. */
export function emptyAmount(label: string) {
  for (const input of document.querySelectorAll<HTMLInputElement>(`[data-amount="${label}"]`))
    input.value = '';
}
