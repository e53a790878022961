import { curTab } from './tabs.ts';

/** Whoever is there writes, or has other keys. */
const APART = 'input, textarea, select, dialog, [popover], [role=dialog]';

/** Whether a key is meant for a section of the page that has keys of its own: nothing lies over it. */
export function isFor(section: string, { target }: KeyboardEvent) {
  if (curTab !== section || document.querySelector(`:modal, #${section} .cintro`)) return false;
  return !(target instanceof Element && target.closest(APART));
}
