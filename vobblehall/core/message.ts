import { $ } from '../shared/elements.ts';
import { slot } from './slot.ts';

/** How long a message can be read at least, in milliseconds, before the next one takes its place. */
const LEAST = 1200;

let hiding: ReturnType<typeof setTimeout>;
let shownAt = Number.NEGATIVE_INFINITY;
const waiting: [text: string, isWritten: boolean][] = [];

/** Shows a short message, or what another player has written. A newer one takes its place and stays its full time. */
export const toast = slot((text: string, isWritten = false) => {
  waiting.push([text, isWritten]);
  if (waiting.length === 1) showNext();
});

function showNext() {
  const left = shownAt + LEAST - performance.now();
  if (left > 0) {
    setTimeout(showNext, left);
    return;
  }
  const next = waiting.shift();
  if (next) show(...next);
  if (waiting.length) showNext();
}

function show(text: string, isWritten: boolean) {
  shownAt = performance.now();
  const line = $('toasttxt');
  if (line) {
    line.translate = !isWritten;
    line.textContent = text;
  }
  const box = $('toast');
  // Shown anew, it lies above the dialogs that have opened meanwhile.
  if (box?.matches(':popover-open')) box.hidePopover();
  box?.showPopover();
  box?.classList.add('show');
  clearTimeout(hiding);
  hiding = setTimeout(() => $('toast')?.classList.remove('show'), 4200);
}
