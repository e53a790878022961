import { toast } from '../core/message.ts';
import { el } from '../shared/elements.ts';
import { readNumber } from '../shared/read-number.ts';

/** Adds a field for coins. The result reads it: whole coins, and 0 for what is no number. */
export function amountField(parent: HTMLElement, placeholder: string) {
  const field = el('label', 'cfield');
  const input = el('input');
  Object.assign(input, { placeholder, inputMode: 'numeric', autocomplete: 'off' });
  input.ariaLabel = placeholder;
  input.dataset.amount = placeholder;
  field.append(input);
  parent.append(field);
  return () => Math.floor(readNumber(input.value)) || 0;
}

/** What is typed stays when the panel is built anew: once it is paid, another press would pay as much again. */
export function emptyAmount(placeholder: string) {
  for (const input of document.querySelectorAll<HTMLInputElement>(`[data-amount="${placeholder}"]`))
    input.value = '';
}

/** Whether something stands in one of the fields that is no number, and would count for nothing. Tells the player. */
export function isMistyped(within: Element | null) {
  const inputs = [...(within?.querySelectorAll<HTMLInputElement>('[inputmode]') ?? [])];
  const isWrong = inputs.some(({ value }) => value.trim() && Number.isNaN(readNumber(value)));
  if (isWrong) toast('Write a number, like 1,500.');
  return isWrong;
}
