import { el } from '../shared/elements.ts';

/** What the player has unfolded stays so when the panel is built again. */
const open = new Set<string>();

/** Adds what not everybody needs to see, folded away under a line about it. It is made once it is unfolded. */
export function folded(body: HTMLElement, key: string, line: string, fill: (part: HTMLElement) => void) {
  const fold = el('details', 'cfold');
  fold.append(el('summary', null, line));
  fold.open = open.has(key);
  let isFilled = false;
  const show = () => {
    if (!fold.open || isFilled) return;
    isFilled = true;
    fill(fold);
  };
  fold.ontoggle = () => {
    if (fold.open) open.add(key);
    else open.delete(key);
    show();
  };
  show();
  body.append(fold);
}
