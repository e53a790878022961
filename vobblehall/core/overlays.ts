import { slot } from './slot.ts';

/**
 * Closes what lies topmost over the page, and tells whether anything did: the phone's back button.
 * Dialogs and popovers belong to it by themselves. What covers the map in another way adds a layer here.
 */
export const goBack = slot(() => {
  const open = document.querySelectorAll<HTMLElement>('dialog[open], :popover-open');
  const latest = [...open].at(-1);
  if (!latest) return false;
  if (!(latest instanceof HTMLDialogElement)) latest.hidePopover();
  else if (latest.dispatchEvent(new Event('cancel', { cancelable: true }))) latest.close();
  return true;
});
