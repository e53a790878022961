import { $ } from '../../shared/elements.ts';
import { isImeKey } from '../../shared/ime-keys.ts';

/** A window in the corner of the page. Opening one closes all others. */
export function cornerWindow(name: string, opener: string, closer: string, opened: () => void) {
  const frame = $<HTMLDialogElement>(name) as HTMLDialogElement;
  const open = () => {
    if (frame.open) return;
    for (const other of document.querySelectorAll<HTMLDialogElement>('.cwin[open]')) other.close();
    frame.show();
    opened();
  };
  $(opener)?.addEventListener('click', open);
  $(closer)?.addEventListener('click', () => frame.close());
  window.addEventListener('keydown', (event) => {
    if (event.key !== 'Escape' || isImeKey(event)) return;
    // The key closes a question or a menu above the window first.
    if (!document.querySelector(':modal, :popover-open:not([popover="manual"])')) frame.close();
  });
  return { frame, open };
}
