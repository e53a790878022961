import { $ } from '../shared/elements.ts';

/*
 * The panel finds back to its height whenever it is built. These come after that, and lead to what the player has just
 * asked for.
 */

/** Shows the card of the selected plot. */
export function bringUpCard() {
  queueMicrotask(() => $('cpanel')?.scrollTo({ top: 0 }));
}

/** Shows the open screen from its beginning, where the card above it leaves no room for it, as on phones. */
export function bringUpBody(hasRoom = innerWidth >= 900) {
  if (hasRoom) return;
  queueMicrotask(() => {
    const panel = $('cpanel');
    const tabs = panel?.querySelector('.ctabs');
    const body = panel?.querySelector('.cbody');
    if (!panel || !tabs || !body) return;
    // The phone game has its tabs elsewhere.
    const top = Math.max(tabs.getBoundingClientRect().bottom, panel.getBoundingClientRect().top + 16);
    const below = body.getBoundingClientRect().top - top;
    if (below > 0) panel.scrollBy(0, below);
  });
}

/** Shows one part of the open screen, below the tabs. */
export function bringUp(part: string) {
  queueMicrotask(() => {
    const panel = $('cpanel');
    const shown = panel?.querySelector(part);
    if (!panel || !shown) return;
    const tabs = panel.querySelector('.ctabs')?.getBoundingClientRect().bottom ?? 0;
    panel.scrollBy({ top: shown.getBoundingClientRect().top - tabs - 12, behavior: 'smooth' });
  });
}
