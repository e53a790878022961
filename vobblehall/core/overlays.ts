import { slot } from './slot.ts';

/** Everything open over the page that a key or the phone's back button closes. Messages go by themselves. */
export const OVERLAYS = 'dialog[open], :popover-open:not([popover="manual"])';

/** Where a window is put that belongs to no dialog, for players in full screen to see it. */
export function payHost() {
  return document.fullscreenElement ?? document.body;
}

/**
 * Closes what lies topmost over the page, and tells whether anything did: the phone's back button.
 * Dialogs and popovers belong to it by themselves. What covers the map in another way adds a layer here.
 */
export const goBack = slot(() => {
  const open = document.querySelectorAll<HTMLElement>(OVERLAYS);
  const latest = [...open].at(-1);
  if (!latest) return false;
  if (!(latest instanceof HTMLDialogElement)) latest.hidePopover();
  else if (latest.dispatchEvent(new Event('cancel', { cancelable: true }))) latest.close();
  return true;
});
