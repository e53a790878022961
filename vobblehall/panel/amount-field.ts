import { el } from '../shared/elements.ts';
import { numberIn, takeNumbers, type Wanted } from '../shared/number-input.ts';

/** Adds a field for coins. The result reads it: whole coins, and NaN for what the field doesn't take. */
export function amountField(parent: HTMLElement, placeholder: string, wanted: Wanted) {
  const field = el('label', 'cfield');
  const input = takeNumbers(el('input'), wanted);
  input.placeholder = input.ariaLabel = placeholder;
  input.dataset.amount = placeholder;
  field.append(input);
  parent.append(field);
  return () => numberIn(input);
}

/** What is typed stays when the panel is built anew: once it is paid, another press would pay as much again. */
export function emptyAmount(placeholder: string) {
  for (const input of document.querySelectorAll<HTMLInputElement>(`[data-amount="${placeholder}"]`))
    input.value = '';
}
