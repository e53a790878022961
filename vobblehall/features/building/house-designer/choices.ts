import { choiceOf } from '../../../panel/kit.ts';

export function colourChoice(
  title: string,
  colours: string[],
  chosen: string,
  choose: (colour: string) => void,
) {
  const entries = colours.map((colour, index) => [colour, `${title} ${index + 1}`] as const);
  const row = choiceOf(title, entries, chosen, choose);
  row.className = 'cpaints';
  for (const [index, button] of [...row.querySelectorAll('button')].entries()) {
    button.ariaLabel = button.textContent;
    button.textContent = '';
    button.style.background = colours[index] ?? '';
  }
  return row;
}
