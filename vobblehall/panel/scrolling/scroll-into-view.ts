import { panelRequested } from '../../map/showing.ts';
import { $ } from '../../shared/elements.ts';
import { glideBy, hasActedSince } from './glide.ts';
import { dropPosition, readsScreen } from './scroll-position.ts';

/* Rebuilding the panel restores its position. Then, these functions scroll to what the player has asked for. */

export function install() {
  panelRequested.after('card or screen', showRequested);
}

/** Hides the selected plot's card while the player reads another screen, until they come back to a plot. */
function showRequested(part: 'card' | 'screen') {
  $('cpanel')?.classList.toggle('cread', part === 'screen');
}

/** Scrolls the panel once it is visible, as it can't be measured while another tab is open. */
function onceVisible(scroll: (panel: HTMLElement) => void) {
  const panel = $('cpanel');
  if (!panel) return;
  const readScreen = readsScreen(panel);
  queueMicrotask(() => {
    if (panel.clientHeight) return scroll(panel);
    const opening = new ResizeObserver(() => {
      // The first call may come while it is still hidden.
      if (!panel.clientHeight) return;
      opening.disconnect();
      if (readsScreen(panel) === readScreen) scroll(panel);
    });
    opening.observe(panel);
  });
}

export function scrollToCard() {
  showRequested('card');
  onceVisible((panel) => {
    dropPosition();
    panel.scrollTo({ top: 0 });
  });
}

/** Scrolls to the start of the open screen, unless a wide page already shows it in the upper half of the panel. */
export function scrollToScreen({ always = false } = {}) {
  showRequested('screen');
  onceVisible((panel) => {
    const tabs = panel.querySelector('.ctabs');
    const body = panel.querySelector<HTMLElement>('.cbody');
    if (!tabs || !body) return;
    const inside = panel.getBoundingClientRect();
    const start = body.getBoundingClientRect().top;
    if (!always && innerWidth >= 900 && start < inside.top + inside.height / 2) return;
    const top = tabs.getBoundingClientRect().bottom;
    if (start <= top) return;
    dropPosition();
    // Short screens, such as those that are loading, couldn't be scrolled up otherwise.
    body.style.minHeight = `calc(100% - ${top - inside.top}px)`;
    panel.scrollBy(0, start - top);
  });
}

/** Scrolls to the start of the open screen, after another press on its tab. */
export function scrollToStart() {
  onceVisible((panel) => {
    const tabs = panel.querySelector('.ctabs')?.getBoundingClientRect();
    const start = panel.querySelector('.cbody')?.getBoundingClientRect().top;
    if (!tabs || start === undefined || start >= tabs.bottom) return;
    dropPosition();
    const hasCard = panel.querySelector('.ctile:not(.cempty)');
    glideBy(panel, hasCard ? start - tabs.bottom : -panel.scrollTop);
  });
}

/** Above the middle, as a phone's lower bar covers some of the panel. */
const MIDDLE = 0.42;

/** Scrolls a part of the panel to its middle, or the start of a long part to the top. */
export function scrollToPart(part: string) {
  const panel = $('cpanel');
  const target = panel?.querySelector(part);
  if (!panel || !target) return;
  const { top, height } = target.getBoundingClientRect();
  const inside = panel.getBoundingClientRect();
  const tabs = panel.querySelector('.ctabs')?.getBoundingClientRect().bottom ?? inside.top;
  const back = panel.querySelector<HTMLElement>('.cback');
  const upper = tabs + (back && !target.contains(back) ? back.offsetHeight + 8 : 0) + 12;
  dropPosition();
  const needed = height > inside.bottom - upper ? inside.height / 2 : height;
  if (panel.scrollTop || top + needed > inside.bottom)
    glideBy(panel, Math.min(top + height / 2 - inside.top - MIDDLE * inside.height, top - upper));
  return target;
}

/** Milliseconds. Most answers arrive sooner. */
const MAX_WAIT_MS = 10_000;
/** Milliseconds in which other parts that are loading may still move it. */
const SETTLE_MS = 2000;

/** Scrolls to a part of the panel once it is loaded, and follows it until the player does something else. */
export function followPart(part: string) {
  const since = performance.now();
  let lastTop: number | undefined;
  let moved = since + MAX_WAIT_MS;
  const isByKeyboard = document.activeElement?.matches(':focus-visible');
  const follow = () => {
    const now = performance.now();
    if (hasActedSince(since) || now > Math.min(since + MAX_WAIT_MS, moved + SETTLE_MS)) return;
    const target = scrollToPart(part);
    const top = target?.getBoundingClientRect().top;
    // Otherwise, the next key press would still be for the map.
    if (isByKeyboard && !target?.contains(document.activeElement))
      target?.querySelector<HTMLElement>('button:enabled')?.focus({ preventScroll: true });
    if (top !== lastTop) moved = now;
    lastTop = top;
    setTimeout(follow, 150);
  };
  queueMicrotask(follow);
}

const END_TOLERANCE = 90;

/** Whether the player reads the latest messages, at the end of the panel. */
export function isAtEnd() {
  const panel = $('cpanel');
  if (!panel) return true;
  return !readsCard(panel) && panel.scrollHeight - panel.scrollTop - panel.clientHeight < END_TOLERANCE;
}

/** Scrolls to the latest messages, unless the player has gone to a plot or another screen. */
export function scrollToEnd() {
  const panel = $('cpanel');
  if (!panel?.querySelector('.cwrite') || readsCard(panel)) return;
  dropPosition();
  panel.scrollTo({ top: panel.scrollHeight });
}

/** Milliseconds in which a phone's keyboard opens. */
const KEYBOARD_MS = 1000;

/** Keeps the latest messages visible when a phone's keyboard covers half of the panel. */
export function answersAtEnd(field: HTMLElement) {
  field.addEventListener('focus', () => {
    const panel = $('cpanel');
    if (!panel || !isAtEnd()) return;
    // The player may have opened another screen meanwhile.
    const growth = new ResizeObserver(() => document.activeElement === field && scrollToEnd());
    growth.observe(panel);
    setTimeout(() => growth.disconnect(), KEYBOARD_MS);
  });
}

/** Whether the player is at the card of a plot, and isn't writing below it. */
function readsCard(panel: HTMLElement) {
  if (readsScreen(panel)) return false;
  const card = panel.querySelector('.ctile:not(.cempty)');
  if (!card || panel.querySelector('.cbody :is(input, textarea):focus')) return false;
  return card.getBoundingClientRect().bottom > panel.getBoundingClientRect().top + END_TOLERANCE;
}
