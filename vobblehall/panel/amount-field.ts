import { el } from '../shared/elements.ts';
import { type NumberRules, numberIn, takeNumbers } from '../shared/number-input.ts';

/** Adds a field for coins. Returns a function that reads whole coins, or NaN if the field isn't valid. */
export function amountField(parent: HTMLElement, placeholder: string, rules: NumberRules) {
  const field = el('label', 'cfield');
  const input = takeNumbers(el('input'), rules);
  input.placeholder = input.ariaLabel = placeholder;
  input.dataset.amount = placeholder;
  field.append(input);
  parent.append(field);
  return () => numberIn(input);
}

/** Clears the field after a payment. A rebuilt panel keeps typed text, so another press would pay again. */
export function emptyAmount(placeholder: string) {
  for (const input of document.querySelectorAll<HTMLInputElement>(`[data-amount="${placeholder}"]`))
    input.value = '';
}
