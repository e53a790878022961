import { curTab } from './tabs.ts';

/** Elements that handle keys themselves. */
const OWN_KEYS = 'input, textarea, select, dialog, [popover], [role=dialog]';

/** Whether a key press is meant for this section of the page, as it is open and nothing covers it. */
export function isKeyFor(section: string, { target }: KeyboardEvent) {
  if (curTab !== section || document.querySelector(`:modal, #${section} .cintro`)) return false;
  return !(target instanceof Element && target.closest(OWN_KEYS));
}
