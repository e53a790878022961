import { el } from '../shared/elements.ts';

/** Parts that the player has unfolded, which stay open when the panel is rebuilt. */
const open = new Set<string>();

/** Adds a part that is folded away under a line of text. It is only created when the player unfolds it. */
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
  // The panel may be rebuilt before the browser sends the `toggle` event.
  summary.onclick = () => remember(!fold.open);
  fold.ontoggle = () => {
    remember(fold.open);
    show();
  };
  show();
  body.append(fold);
}
