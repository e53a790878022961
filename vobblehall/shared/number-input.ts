import { el } from './elements.ts';
import { swapSigns } from './numbers.ts';
import { plainNumber } from './read-number.ts';

/**
 * A field for a number, written in the player's way: the browser's own fields for numbers take 1.500 for one and a half,
 * whatever the page speaks. What is typed is kept at once, as plain as 1500.5, and empty where it is no number.
 */
export function numberInput(value: number | string, keep: (plain: string) => void, inputMode = 'numeric') {
  const input = el('input');
  Object.assign(input, { value: swapSigns(String(value)), inputMode, autocomplete: 'off' });
  input.dataset.kept = '';
  input.oninput = () => keep(plainNumber(input.value));
  return input;
}
