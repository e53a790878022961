import { arrive } from './glide.ts';

/**
 * Notes where the player is in the panel, which is about to be built again. The result brings them back there: to the
 * same height, and to the control of the same name. If that is gone they stand at the beginning of its part, and on
 * another screen at its top.
 */
export function keepPlace(panel: HTMLElement, isSameScreen: boolean) {
  arrive(panel);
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
