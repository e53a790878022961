/**
 * Notes where the player is in the panel, which is about to be built again. The result brings them back there: to the
 * same height, and to the control of the same name. If that is gone they stand at the beginning of its part, and on
 * another screen at its top.
 */
export function keepPlace(panel: HTMLElement, isSameScreen: boolean) {
  // It would stop on its way to what the player has asked for.
  if (glide && performance.now() < glide.since + GLIDE && !hasActedSince(glide.since))
    panel.scrollTop = glide.to;
  glide = undefined;
  const top = isSameScreen ? panel.scrollTop : 0;
  const start = top && readsBelowCard(panel) ? screenStart(panel) : undefined;
  const focused = focusedIn(panel);
  const find = focused && finderOf(panel, focused, isSameScreen);
  return () => {
    panel.scrollTop = top;
    if (start !== undefined) panel.scrollTop += screenStart(panel) - start;
    if (find && isFree()) focusFirst(find());
  };
}

/** Longer than any browser takes. */
const GLIDE = 1000;
let glide: { to: number; since: number } | undefined;
let lastAct = 0;

/** Whether the player has pressed or scrolled anything since then, and wants to be led nowhere else. */
export function hasActedSince(time: number) {
  return lastAct > time;
}

/** Scrolls the panel smoothly. If it is built again meanwhile, it is there at once. */
export function glideBy(panel: HTMLElement, distance: number) {
  glide = { to: panel.scrollTop + distance, since: performance.now() };
  panel.scrollTo({ top: glide.to, behavior: 'smooth' });
}

/** The card of the plot above the screen may become longer, which must not push away what the player reads. */
function readsBelowCard(panel: HTMLElement) {
  return panel.querySelector('.ctile:not(.cempty)') && screenStart(panel) < panel.clientHeight / 4;
}

/** Where the open screen begins, seen from the panel's upper edge. */
function screenStart(panel: HTMLElement) {
  const body = panel.querySelector('.cbody') ?? panel;
  return body.getBoundingClientRect().top - panel.getBoundingClientRect().top;
}

/** A button loses the focus while its action runs. */
let atWork: HTMLElement | undefined;

export function install() {
  for (const act of ['pointerdown', 'wheel', 'keydown'])
    window.addEventListener(
      act,
      () => {
        lastAct = performance.now();
      },
      { capture: true, passive: true },
    );
  document.addEventListener('focusout', ({ target }) => {
    if (target instanceof HTMLButtonElement && target.disabled) atWork = target;
  });
  document.addEventListener('focusin', () => {
    atWork = undefined;
  });
}

function isFree() {
  return document.activeElement === document.body;
}

function focusedIn(panel: HTMLElement) {
  const focused = isFree() ? atWork : document.activeElement;
  return focused instanceof HTMLElement && panel.contains(focused) ? focused : undefined;
}

/** Finds what may have the focus next, the best first. */
function finderOf(panel: HTMLElement, focused: HTMLElement, isSameScreen: boolean) {
  const name = nameOf(focused);
  const index = named(panel, name).indexOf(focused);
  const stays = isSameScreen || focused.closest('.ctabs');
  const part = isSameScreen && focused.closest('.ctile') ? '.ctile' : '.cbody';
  return () => [stays && named(panel, name)[index], panel.querySelector<HTMLElement>(part)];
}

function focusFirst(choices: (HTMLElement | null | undefined)[]) {
  for (const choice of choices) {
    if (choice?.matches('section')) choice.tabIndex = -1;
    choice?.focus({ preventScroll: true });
    if (!isFree()) return;
  }
}

function named(panel: HTMLElement, name: string) {
  const controls = panel.querySelectorAll<HTMLElement>('button, a, input, select, textarea, summary');
  return [...controls].filter((control) => nameOf(control) === name);
}

/** Only letters: amounts change, and icons are drawn later. */
function nameOf(control: HTMLElement) {
  const { placeholder = '' } = control as HTMLInputElement;
  const words = placeholder || control.ariaLabel || control.textContent;
  return `${control.localName} ${words.replace(/\P{L}/gu, '')}`;
}
