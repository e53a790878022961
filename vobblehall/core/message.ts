import { $ } from '../shared/elements.ts';
import { slot } from './slot.ts';

let hiding: ReturnType<typeof setTimeout>;

/** Shows a short message, or what another player has written. A newer one takes its place and stays its full time. */
export const toast = slot((text: string, isWritten = false) => {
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
});
