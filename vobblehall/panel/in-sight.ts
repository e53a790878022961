import { $ } from '../shared/elements.ts';
import { glideBy } from './keep-place.ts';

/*
 * The panel finds back to its height whenever it is built. These come after that, and lead to what the player has just
 * asked for.
 */

/** Shows the card of the selected plot. */
export function bringUpCard() {
  queueMicrotask(() => $('cpanel')?.scrollTo({ top: 0 }));
}

/** Shows the open screen from its beginning, unless the card above it leaves half of a wide page's panel for it. */
export function bringUpBody({ always = false } = {}) {
  queueMicrotask(() => {
    const panel = $('cpanel');
    const tabs = panel?.querySelector('.ctabs');
    const body = panel?.querySelector<HTMLElement>('.cbody');
    if (!panel || !tabs || !body) return;
    const inside = panel.getBoundingClientRect();
    const start = body.getBoundingClientRect().top;
    if (!always && innerWidth >= 900 && start < inside.top + inside.height / 2) return;
    // The phone game has its tabs elsewhere.
    const top = Math.max(tabs.getBoundingClientRect().bottom, inside.top + 16);
    if (start <= top) return;
    // What is still being read is short, and would stay at the panel's end.
    body.style.minHeight = `${inside.bottom - top}px`;
    panel.scrollBy(0, start - top);
  });
}

/** Shows one part of the open screen, below the tabs. */
export function bringUp(part: string) {
  queueMicrotask(() => {
    const panel = $('cpanel');
    const shown = panel?.querySelector(part);
    if (!panel || !shown) return;
    const tabs = panel.querySelector('.ctabs')?.getBoundingClientRect().bottom ?? 0;
    // The way back stays there, too.
    const back = shown.parentElement?.querySelector<HTMLElement>(':scope > .cback')?.offsetHeight ?? 0;
    glideBy(panel, shown.getBoundingClientRect().top - tabs - back - 12);
  });
}

/** Whether the player reads the latest lines of a talk, which lie at the panel's end. */
export function isAtEnd() {
  const panel = $('cpanel');
  return !panel || panel.scrollHeight - panel.scrollTop - panel.clientHeight < 90;
}

export function toEnd() {
  const panel = $('cpanel');
  panel?.scrollTo({ top: panel.scrollHeight });
}
