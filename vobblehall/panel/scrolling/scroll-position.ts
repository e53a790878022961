import { translatePending } from '../../core/language/page-texts.ts';
import { panelRequested } from '../../map/showing.ts';
import { controlsNamed, lettersOf, nameOf } from '../controls.ts';
import { finishScroll } from './glide.ts';

/** Milliseconds. Most answers arrive sooner. */
const MAX_WAIT_MS = 10_000;

interface ScrollPosition {
  top: number;
  /** Where the screen started, if the player reads it below the card of a plot. */
  start: number | undefined;
  focusAgain: (() => void) | undefined;
  since: number;
  /** "on its way" while the panel is still too short. */
  status: 'on its way' | 'reached' | 'left';
}

let latest: ScrollPosition | undefined;
/** The position in which the player left each screen, and whether they were reading the card above it. */
const left = new Map<string, { start: number; readsCard: boolean }>();
let growth: ResizeObserver | undefined;

/**
 * Call this before the panel is rebuilt. The returned function scrolls back to the player's position, and focuses the
 * control with the same name, its box, or the top of another screen.
 */
export function savePosition(panel: HTMLElement, isSameScreen: boolean) {
  finishScroll(panel);
  if (!isSameScreen && panel.dataset.v)
    left.set(panel.dataset.v, {
      start: screenStart(panel),
      readsCard: hasCard(panel) && !readsScreen(panel),
    });
  const saved = isSameScreen && isScrollingBack(latest) ? latest : recordPosition(panel, isSameScreen);
  return () => {
    if (saved.status === 'left') return;
    saved.focusAgain?.();
    scrollBackAndFollow(panel, saved);
  };
}

export function restorePosition(panel: HTMLElement, key: string) {
  dropPosition();
  const { start, readsCard } = left.get(key) ?? {};
  panel.classList.toggle('cread', !readsCard);
  latest = { top: 0, start, focusAgain: undefined, since: performance.now(), status: 'on its way' };
  scrollBackAndFollow(panel, latest);
}

function scrollBackAndFollow(panel: HTMLElement, saved: ScrollPosition) {
  scrollBack(panel, saved);
  growth?.disconnect();
  // Icons, which replace characters before the first paint, are taller. Later content makes the panel longer.
  let isPainted = false;
  growth = new ResizeObserver(() => {
    if (isPainted ? isScrollingBack(saved) : saved.status !== 'left') scrollBack(panel, saved);
    else growth?.disconnect();
    isPainted = true;
  });
  for (const part of panel.children) growth.observe(part);
}

/** Whether the player has asked for the open screen, not for the card of a plot. */
export function readsScreen(panel: HTMLElement) {
  return panel.classList.contains('cread');
}

/** Call this before scrolling elsewhere, or the panel would return to its old position. */
export function dropPosition() {
  if (latest) latest.status = 'left';
}

function isScrollingBack(saved: ScrollPosition | undefined): saved is ScrollPosition {
  return saved?.status === 'on its way' && performance.now() < saved.since + MAX_WAIT_MS;
}

function recordPosition(panel: HTMLElement, isSameScreen: boolean): ScrollPosition {
  dropPosition();
  const top = isSameScreen ? panel.scrollTop : 0;
  const focused = focusedIn(panel);
  const find = focused && focusFinder(panel, focused, isSameScreen);
  latest = {
    top,
    start: top && readsBelowCard(panel) ? screenStart(panel) : undefined,
    focusAgain: find && (() => isFree() && focusFirst(find())),
    since: performance.now(),
    status: 'on its way',
  };
  return latest;
}

function scrollBack(panel: HTMLElement, saved: ScrollPosition) {
  const { top, start } = saved;
  const target = start === undefined ? top : panel.scrollTop + screenStart(panel) - start;
  panel.scrollTop = target;
  saved.status = panel.scrollTop > target - 1 ? 'reached' : 'on its way';
}

/** Pixels. A screen that starts higher than this was scrolled into view. */
const UPPER = 120;

/** The card above may grow, and mustn't push away what the player reads. */
function readsBelowCard(panel: HTMLElement) {
  const upper = Math.max(UPPER, panel.clientHeight / 4);
  return hasCard(panel) && screenStart(panel) < upper;
}

function hasCard(panel: HTMLElement) {
  return Boolean(panel.querySelector('.ctile:not(.cempty)'));
}

/** The start of the open screen, in pixels from the upper edge of the panel. */
function screenStart(panel: HTMLElement) {
  const body = panel.querySelector('.cbody') ?? panel;
  return body.getBoundingClientRect().top - panel.getBoundingClientRect().top;
}

/** Buttons lose the focus while their action runs. */
let busyButton: HTMLElement | undefined;

export function install() {
  // The phone game shows the start of the screen that it opens.
  panelRequested.after('place in the panel', () => queueMicrotask(dropPosition));
  document.addEventListener('focusout', ({ target }) => {
    if (target instanceof HTMLButtonElement && target.disabled) busyButton = target;
  });
  document.addEventListener('focusin', ({ target, relatedTarget }) => {
    busyButton = undefined;
    const opened = target instanceof Element && target.closest('dialog');
    if (opened && relatedTarget instanceof HTMLElement) returnFocus(opened, relatedTarget);
  });
  // Players who move the map meanwhile expect the panel as it was.
  const act = ({ target }: Event) => {
    if (target instanceof Element && target !== document.body && !target.closest('.cmapw')) dropPosition();
  };
  for (const kind of ['pointerdown', 'wheel', 'keydown'])
    window.addEventListener(kind, act, { capture: true, passive: true });
}

/** A dialog returns the focus to what has opened it. If the panel was rebuilt, this finds the same control. */
function returnFocus(opened: HTMLDialogElement, opener: HTMLElement) {
  const panel = opener.closest<HTMLElement>('#cpanel');
  if (!panel) return;
  const { v } = panel.dataset;
  const find = focusFinder(panel, opener, true);
  const restoreFocus = () => {
    const { activeElement } = document;
    // A closed dialog may keep the focus for a moment.
    if (activeElement instanceof HTMLElement && opened.contains(activeElement)) activeElement.blur();
    if (isFree()) focusFirst(panel.dataset.v === v ? find() : [panel.querySelector('.cbody')]);
  };
  opened.addEventListener('close', restoreFocus, { once: true });
}

function isFree() {
  return document.activeElement === document.body;
}

function focusedIn(panel: HTMLElement) {
  const focused = isFree() ? busyButton : document.activeElement;
  return focused instanceof HTMLElement && panel.contains(focused) ? focused : undefined;
}

/** Returns a function that finds what to focus, the best choice first. */
function focusFinder(panel: HTMLElement, focused: HTMLElement, isSameScreen: boolean) {
  const name = nameOf(focused);
  const box = focused.closest<HTMLElement>('.cbox');
  const title = titleOf(box);
  const placeIn = (around: HTMLElement) => controlsNamed(around, name).indexOf(focused);
  const [inPanel, inBox] = [placeIn(panel), placeIn(box ?? panel)];
  const stays = isSameScreen || focused.closest('.ctabs');
  const part = isSameScreen && focused.closest('.ctile') ? '.ctile' : '.cbody';
  return () => {
    // New texts may not be translated yet.
    translatePending();
    const boxes = title ? [...panel.querySelectorAll<HTMLElement>('.cbox')] : [];
    const sameBox = boxes.find((each) => titleOf(each) === title);
    const same = sameBox ? controlsNamed(sameBox, name)[inBox] : controlsNamed(panel, name)[inPanel];
    return [...(stays ? [same, sameBox] : []), panel.querySelector<HTMLElement>(part)];
  };
}

function titleOf(box: HTMLElement | null) {
  return lettersOf(box?.querySelector('h4')?.textContent ?? '');
}

function focusFirst(choices: (HTMLElement | null | undefined)[]) {
  for (const choice of choices) {
    if (choice?.matches('section')) choice.tabIndex = -1;
    choice?.focus({ preventScroll: true });
    if (!isFree()) return;
  }
}
