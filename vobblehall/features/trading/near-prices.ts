import { v3Btn } from '../../panel/kit.ts';
import { el } from '../../shared/elements.ts';
import { localNumbers } from '../../shared/numbers.ts';

/** Buttons that fill in a price some percent above or below the current one. Empty until that is known. */
export function priceButtons(
  now: number | undefined,
  sign: 1 | -1,
  moves: readonly number[],
  input: HTMLInputElement,
) {
  if (!now) return [];
  const row = el('div', 'crow');
  for (const move of moves) {
    const price = now * (1 + (sign * move) / 100);
    const fillIn = () => {
      input.value = localNumbers(price < 1 ? price.toPrecision(4) : price.toFixed(2));
      input.dispatchEvent(new Event('input'));
    };
    v3Btn(row, `${sign > 0 ? '+' : '−'}${move}%`, fillIn, 'ghost').title = "From today's price";
  }
  return [row];
}
