import { $ } from '../../shared/elements.ts';
import { glideBy, hasActedSince } from './glide.ts';
import { leavePlace } from './keep-place.ts';

/*
 * The panel finds back to its height whenever it is built. These come after that, and lead to what the player has just
 * asked for.
 */

/** Shows the card of the selected plot. */
export function bringUpCard() {
  queueMicrotask(() => {
    leavePlace();
    $('cpanel')?.scrollTo({ top: 0 });
  });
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
    leavePlace();
    // What is still being read is short, and would stay at the panel's end.
    body.style.minHeight = `${inside.bottom - top}px`;
    panel.scrollBy(0, start - top);
  });
}

/** A phone's lower bar covers some of the panel. */
const MIDDLE = 0.42;

/** Puts a part of the panel into its middle, or the beginning of a long one below the tabs and the way back. */
export function bringUp(part: string) {
  const panel = $('cpanel');
  const shown = panel?.querySelector(part);
  if (!panel || !shown) return;
  const { top, height } = shown.getBoundingClientRect();
  const inside = panel.getBoundingClientRect();
  const tabs = panel.querySelector('.ctabs')?.getBoundingClientRect().bottom ?? inside.top;
  const back = panel.querySelector<HTMLElement>('.cback');
  const upper = tabs + (back && !shown.contains(back) ? back.offsetHeight : 0) + 12;
  leavePlace();
  glideBy(panel, Math.min(top + height / 2 - inside.top - MIDDLE * inside.height, top - upper));
  return shown;
}

/**
 * Leads to a part of the panel as soon as it is there: its screen may have to ask the server first, and is built anew
 * with each answer. Whatever the player does next ends it.
 */
export function leadTo(part: string) {
  const since = performance.now();
  const go = () => {
    if (hasActedSince(since) || performance.now() > since + 2000) return;
    bringUp(part);
    setTimeout(go, 150);
  };
  queueMicrotask(go);
}

/** Whether the player reads the latest lines of a talk, which lie at the panel's end. */
export function isAtEnd() {
  const panel = $('cpanel');
  return !panel || panel.scrollHeight - panel.scrollTop - panel.clientHeight < 90;
}

export function toEnd() {
  const panel = $('cpanel');
  leavePlace();
  panel?.scrollTo({ top: panel.scrollHeight });
}
