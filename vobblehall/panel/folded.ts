import { el } from '../shared/elements.ts';

/** What the player has unfolded stays so when the panel is built again. */
const open = new Set<string>();

/** Adds what not everybody needs to see, folded away under a line about it. It is made once it is unfolded. */
export function folded(body: HTMLElement, key: string, line: string, fill: (part: HTMLElement) => void) {
  const fold = el('details', 'cfold');
  const summary = el('summary', null, line);
  fold.append(summary);
  fold.open = open.has(key);
  let isFilled = false;
  const show = () => {
    if (!fold.open || isFilled) return;
    isFilled = true;
    fill(fold);
  };
  const remember = (isOpen: boolean) => {
    if (isOpen) open.add(key);
    else open.delete(key);
  };
  // The panel may be built again before the browser tells that the fold has moved.
  summary.onclick = () => remember(!fold.open);
  fold.ontoggle = () => {
    remember(fold.open);
    show();
  };
  show();
  body.append(fold);
}
