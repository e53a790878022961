/** What may lie over the page: windows, menus, the first-visit intro, and a message that can still be answered. */
const OVER =
  'dialog[open], :popover-open:not([popover="manual"]), .cintro, #toast.show:popover-open:has(button)';

/** Whether the player looks at the page itself. */
export function isClear() {
  return !document.querySelector(OVER);
}

/** Whether the player writes something, or has pressed something a moment ago. */
function isBusy() {
  return document.activeElement?.matches('input, textarea') || navigator.userActivation?.isActive;
}

/**
 * Opens a window that nobody has asked for, once nothing else lies over the page and the player rests. Several scripts
 * have one of these, so each looks at the page itself.
 */
export function whenClear(open: () => void) {
  if (isClear() && !isBusy()) open();
  else setTimeout(whenClear, 1000, open);
}
