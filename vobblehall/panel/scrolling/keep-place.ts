import { tellChanges } from '../../core/language/page-texts.ts';
import { panelAsked } from '../../map/showing.ts';
import { lettersOf, named, nameOf } from '../controls.ts';
import { arrive } from './glide.ts';

/** Longer than most answers take that a screen waits for. */
const LONGEST = 10_000;

interface Place {
  top: number;
  /** Where the screen began, for whoever reads it below the card of a plot. */
  start: number | undefined;
  focusAgain: (() => void) | undefined;
  since: number;
  /** A panel that is still too short for it is on its way there. */
  is: 'on its way' | 'reached' | 'left';
}

let place: Place | undefined;
/** Where each screen began when the player left it, by its key, and whether they read the card of a plot above it. */
const left = new Map<string, { start: number; readsCard: boolean }>();
let growth: ResizeObserver | undefined;

/**
 * Notes where the player is in the panel, which is about to be built again. The result brings them back there: to the
 * same height, and to the control of the same name in the same box. If that is gone they stand at the beginning of its
 * box, and on another screen at its top. However often the panel is built before they are back, the first place counts.
 */
export function keepPlace(panel: HTMLElement, isSameScreen: boolean) {
  arrive(panel);
  if (!isSameScreen && panel.dataset.v)
    left.set(panel.dataset.v, {
      start: screenStart(panel),
      readsCard: hasCard(panel) && !readsScreen(panel),
    });
  const kept = isSameScreen && isOnItsWay(place) ? place : notePlace(panel, isSameScreen);
  return () => {
    if (kept.is === 'left') return;
    kept.focusAgain?.();
    comeBackTo(panel, kept);
  };
}

/** Shows a screen where the player left it, for whoever goes back to it. */
export function returnToPlace(panel: HTMLElement, key: string) {
  leavePlace();
  const { start, readsCard } = left.get(key) ?? {};
  panel.classList.toggle('cread', !readsCard);
  place = { top: 0, start, focusAgain: undefined, since: performance.now(), is: 'on its way' };
  comeBackTo(panel, place);
}

function comeBackTo(panel: HTMLElement, kept: Place) {
  comeBack(panel, kept);
  growth?.disconnect();
  // Before the first painting icons take the place of characters, which are higher. What is still to come makes the
  // panel longer.
  let isPainted = false;
  growth = new ResizeObserver(() => {
    if (isPainted ? isOnItsWay(kept) : kept.is !== 'left') comeBack(panel, kept);
    else growth?.disconnect();
    isPainted = true;
  });
  for (const part of panel.children) growth.observe(part);
}

/** Whether the player has asked for the open screen, and not for the card of a plot. */
export function readsScreen(panel: HTMLElement) {
  return panel.classList.contains('cread');
}

/** For whatever leads the player elsewhere in the panel, also while a part of it is still to come. */
export function leavePlace() {
  if (place) place.is = 'left';
}

function isOnItsWay(kept: Place | undefined): kept is Place {
  return kept?.is === 'on its way' && performance.now() < kept.since + LONGEST;
}

function notePlace(panel: HTMLElement, isSameScreen: boolean): Place {
  leavePlace();
  const top = isSameScreen ? panel.scrollTop : 0;
  const focused = focusedIn(panel);
  const find = focused && finderOf(panel, focused, isSameScreen);
  place = {
    top,
    start: top && readsBelowCard(panel) ? screenStart(panel) : undefined,
    focusAgain: find && (() => isFree() && focusFirst(find())),
    since: performance.now(),
    is: 'on its way',
  };
  return place;
}

function comeBack(panel: HTMLElement, kept: Place) {
  const { top, start } = kept;
  const wanted = start === undefined ? top : panel.scrollTop + screenStart(panel) - start;
  panel.scrollTop = wanted;
  kept.is = panel.scrollTop > wanted - 1 ? 'reached' : 'on its way';
}

/** As low as a screen begins that has been brought up, also in a phone's sheet that is still opening. */
const UPPER = 120;

/** The card of the plot above the screen may become longer, which must not push away what the player reads. */
function readsBelowCard(panel: HTMLElement) {
  const upper = Math.max(UPPER, panel.clientHeight / 4);
  return hasCard(panel) && screenStart(panel) < upper;
}

function hasCard(panel: HTMLElement) {
  return Boolean(panel.querySelector('.ctile:not(.cempty)'));
}

/** Where the open screen begins, seen from the panel's upper edge. */
function screenStart(panel: HTMLElement) {
  const body = panel.querySelector('.cbody') ?? panel;
  return body.getBoundingClientRect().top - panel.getBoundingClientRect().top;
}

/** A button loses the focus while its action runs. */
let atWork: HTMLElement | undefined;

export function install() {
  // The phone game leads to the beginning of the screen that it asks for.
  panelAsked.after('place in the panel', () => queueMicrotask(leavePlace));
  document.addEventListener('focusout', ({ target }) => {
    if (target instanceof HTMLButtonElement && target.disabled) atWork = target;
  });
  document.addEventListener('focusin', ({ target, relatedTarget }) => {
    atWork = undefined;
    const opened = target instanceof Element && target.closest('dialog');
    if (opened && relatedTarget instanceof HTMLElement) returnFrom(opened, relatedTarget);
  });
  // Whoever moves the map meanwhile wants to find the panel as it was.
  const act = ({ target }: Event) => {
    if (target instanceof Element && target !== document.body && !target.closest('.cmapw')) leavePlace();
  };
  for (const kind of ['pointerdown', 'wheel', 'keydown'])
    window.addEventListener(kind, act, { capture: true, passive: true });
}

/** A window gives the focus back to what has opened it, unless the panel was built anew meanwhile. */
function returnFrom(opened: HTMLDialogElement, opener: HTMLElement) {
  const panel = opener.closest<HTMLElement>('#cpanel');
  if (!panel) return;
  const { v } = panel.dataset;
  const find = finderOf(panel, opener, true);
  const goOn = () => {
    const { activeElement } = document;
    // Closed, it may have the focus for another moment.
    if (activeElement instanceof HTMLElement && opened.contains(activeElement)) activeElement.blur();
    if (isFree()) focusFirst(panel.dataset.v === v ? find() : [panel.querySelector('.cbody')]);
  };
  opened.addEventListener('close', goOn, { once: true });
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
  const box = focused.closest<HTMLElement>('.cbox');
  const title = titleOf(box);
  const placeIn = (around: HTMLElement) => named(around, name).indexOf(focused);
  const [inPanel, inBox] = [placeIn(panel), placeIn(box ?? panel)];
  const stays = isSameScreen || focused.closest('.ctabs');
  const part = isSameScreen && focused.closest('.ctile') ? '.ctile' : '.cbody';
  return () => {
    // What was just built still speaks English.
    tellChanges();
    const boxes = title ? [...panel.querySelectorAll<HTMLElement>('.cbox')] : [];
    const again = boxes.find((one) => titleOf(one) === title);
    const same = again ? named(again, name)[inBox] : named(panel, name)[inPanel];
    return [...(stays ? [same, again] : []), panel.querySelector<HTMLElement>(part)];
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
