import { panelAsked } from '../../map/showing.ts';
import { $ } from '../../shared/elements.ts';
import { glideBy, hasActedSince } from './glide.ts';
import { leavePlace, readsScreen } from './keep-place.ts';

/*
 * The panel finds back to its height whenever it is built. These come after that, and lead to what the player has just
 * asked for.
 */

export function install() {
  panelAsked.after('card or screen', ask);
}

/**
 * The card of the selected plot stands above the screen that was open. Whoever asks for another screen reads that alone,
 * until they come back to a plot.
 */
function ask(what: 'card' | 'screen') {
  $('cpanel')?.classList.toggle('cread', what === 'screen');
}

/** Scrolls the panel, which can't be measured before the browser is back in the city from another tab. */
function onceSeen(scroll: (panel: HTMLElement) => void) {
  const panel = $('cpanel');
  if (!panel) return;
  const wanted = readsScreen(panel);
  queueMicrotask(() => {
    if (panel.clientHeight) return scroll(panel);
    const opening = new ResizeObserver(() => {
      // The first time may come while it is still hidden.
      if (!panel.clientHeight) return;
      opening.disconnect();
      if (readsScreen(panel) === wanted) scroll(panel);
    });
    opening.observe(panel);
  });
}

/** Shows the card of the selected plot. */
export function bringUpCard() {
  ask('card');
  onceSeen((panel) => {
    leavePlace();
    panel.scrollTo({ top: 0 });
  });
}

/** Shows the open screen from its beginning, unless the card above it leaves half of a wide page's panel for it. */
export function bringUpBody({ always = false } = {}) {
  ask('screen');
  onceSeen((panel) => {
    const tabs = panel.querySelector('.ctabs');
    const body = panel.querySelector<HTMLElement>('.cbody');
    if (!tabs || !body) return;
    const inside = panel.getBoundingClientRect();
    const start = body.getBoundingClientRect().top;
    if (!always && innerWidth >= 900 && start < inside.top + inside.height / 2) return;
    const top = tabs.getBoundingClientRect().bottom;
    if (start <= top) return;
    leavePlace();
    // What is still being read is short, and would stay at the panel's end. A phone's sheet may still be opening.
    body.style.minHeight = `calc(100% - ${top - inside.top}px)`;
    panel.scrollBy(0, start - top);
  });
}

/** Leads back to the beginning of the open screen, for whoever presses its tab further down. */
export function backToStart() {
  onceSeen((panel) => {
    const tabs = panel.querySelector('.ctabs')?.getBoundingClientRect();
    const start = panel.querySelector('.cbody')?.getBoundingClientRect().top;
    if (!tabs || start === undefined || start >= tabs.bottom) return;
    leavePlace();
    const hasCard = panel.querySelector('.ctile:not(.cempty)');
    glideBy(panel, hasCard ? start - tabs.bottom : -panel.scrollTop);
  });
}

/** A phone's lower bar covers some of the panel. */
const MIDDLE = 0.42;

/**
 * Puts a part of the panel into its middle, or the beginning of a long one below the tabs and the way back. A screen that
 * shows it from the start stays there.
 */
export function bringUp(part: string) {
  const panel = $('cpanel');
  const shown = panel?.querySelector(part);
  if (!panel || !shown) return;
  const { top, height } = shown.getBoundingClientRect();
  const inside = panel.getBoundingClientRect();
  const tabs = panel.querySelector('.ctabs')?.getBoundingClientRect().bottom ?? inside.top;
  const back = panel.querySelector<HTMLElement>('.cback');
  const upper = tabs + (back && !shown.contains(back) ? back.offsetHeight + 8 : 0) + 12;
  leavePlace();
  const needed = height > inside.bottom - upper ? inside.height / 2 : height;
  if (panel.scrollTop || top + needed > inside.bottom)
    glideBy(panel, Math.min(top + height / 2 - inside.top - MIDDLE * inside.height, top - upper));
  return shown;
}

/** Longer than most answers take that a screen waits for. */
const LONGEST = 10_000;
/** So long after it has come to rest, a part may still be moved by others that come. */
const UNSETTLED = 2000;

/**
 * Leads to a part of the panel as soon as it is there: its screen may have to ask the server first, and is built anew
 * with each answer. Whatever the player does next ends it.
 */
export function leadTo(part: string) {
  const since = performance.now();
  let place: number | undefined;
  let moved = since + LONGEST;
  const isByKeyboard = document.activeElement?.matches(':focus-visible');
  const go = () => {
    const now = performance.now();
    if (hasActedSince(since) || now > Math.min(since + LONGEST, moved + UNSETTLED)) return;
    const shown = bringUp(part);
    const top = shown?.getBoundingClientRect().top;
    // Else the next press would still be one on the map.
    if (isByKeyboard && !shown?.contains(document.activeElement))
      shown?.querySelector<HTMLElement>('button:enabled')?.focus({ preventScroll: true });
    if (top !== place) moved = now;
    place = top;
    setTimeout(go, 150);
  };
  queueMicrotask(go);
}

const CLOSE = 90;

/** Whether the player reads the latest lines of a talk, which lie at the panel's end. */
export function isAtEnd() {
  const panel = $('cpanel');
  if (!panel) return true;
  return !readsCard(panel) && panel.scrollHeight - panel.scrollTop - panel.clientHeight < CLOSE;
}

/** Shows the latest lines, unless the player has turned to a plot or another screen meanwhile. */
export function toEnd() {
  const panel = $('cpanel');
  if (!panel?.querySelector('.cwrite') || readsCard(panel)) return;
  leavePlace();
  panel.scrollTo({ top: panel.scrollHeight });
}

/** A phone's keyboard has come by then. */
const KEYBOARD = 1000;

/** Keeps the latest lines in sight while a phone's keyboard takes half of the panel from whoever answers. */
export function answersAtEnd(field: HTMLElement) {
  field.addEventListener('focus', () => {
    const panel = $('cpanel');
    if (!panel || !isAtEnd()) return;
    // Whoever has gone on to another screen meanwhile reads that from its beginning.
    const growth = new ResizeObserver(() => document.activeElement === field && toEnd());
    growth.observe(panel);
    setTimeout(() => growth.disconnect(), KEYBOARD);
  });
}

/** Whether the player is at the card of a plot, and doesn't write below it. */
function readsCard(panel: HTMLElement) {
  if (readsScreen(panel)) return false;
  const card = panel.querySelector('.ctile:not(.cempty)');
  if (!card || panel.querySelector('.cbody :is(input, textarea):focus')) return false;
  return card.getBoundingClientRect().bottom > panel.getBoundingClientRect().top + CLOSE;
}
