import { colourChoice } from '../../../building/house-designer/choices.ts';

/** A row of colours, of which the first restores the original. */
export function colourOrOwn(
  title: string,
  colours: string[],
  chosen: string | undefined,
  choose: (colour?: string) => void,
  own = 'Original',
) {
  const row = colourChoice(title, ['', ...colours], chosen ?? '', (colour) => choose(colour || undefined));
  const first = row.firstElementChild;
  if (first) Object.assign(first, { textContent: '↺', ariaLabel: own, title: own });
  return row;
}
