import { isSecondPress } from '../double-press.ts';

/** Longer than any browser takes. */
const LONGEST = 1000;

let glide: { to: number; since: number } | undefined;
let lastAct = 0;

/** Scrolls the panel smoothly. */
export function glideBy(panel: HTMLElement, distance: number) {
  glide = { to: panel.scrollTop + distance, since: performance.now() };
  panel.scrollTo({ top: glide.to, behavior: 'smooth' });
}

/** Ends a glide where it was going, as a panel that is built again would stop it on its way. */
export function arrive(panel: HTMLElement) {
  if (glide && performance.now() < glide.since + LONGEST && !hasActedSince(glide.since))
    panel.scrollTop = glide.to;
  glide = undefined;
}

/** Whether the player has pressed or scrolled anything since then, and wants to be led nowhere else. */
export function hasActedSince(time: number) {
  return lastAct > time;
}

export function install() {
  const act = ({ type }: Event) => {
    // Whoever presses twice wants to be led where the first press leads.
    if (type !== 'pointerdown' || !isSecondPress()) lastAct = performance.now();
  };
  for (const kind of ['pointerdown', 'wheel', 'keydown'])
    window.addEventListener(kind, act, { capture: true, passive: true });
}
