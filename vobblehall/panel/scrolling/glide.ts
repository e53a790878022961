import { isSecondPress } from '../double-press.ts';

/** Milliseconds. Browsers scroll faster than that. */
const MAX_SCROLL_MS = 1000;

let glide: { to: number; since: number } | undefined;
let lastAct = 0;

export function glideBy(panel: HTMLElement, distance: number) {
  glide = { to: panel.scrollTop + distance, since: performance.now() };
  panel.scrollTo({ top: glide.to, behavior: 'smooth' });
}

/** Jumps to the end of a smooth scroll, as rebuilding the panel would interrupt it. */
export function finishScroll(panel: HTMLElement) {
  if (glide && performance.now() < glide.since + MAX_SCROLL_MS && !hasActedSince(glide.since))
    panel.scrollTop = glide.to;
  glide = undefined;
}

/** Whether the player has pressed or scrolled anything since, so that the panel shouldn't scroll by itself. */
export function hasActedSince(time: number) {
  return lastAct > time;
}

export function install() {
  const act = ({ type }: Event) => {
    // The second press of a double one doesn't change where the first one leads.
    if (type !== 'pointerdown' || !isSecondPress()) lastAct = performance.now();
  };
  for (const kind of ['pointerdown', 'wheel', 'keydown'])
    window.addEventListener(kind, act, { capture: true, passive: true });
}
