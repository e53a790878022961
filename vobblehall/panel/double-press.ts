import { goBack } from '../core/overlays.ts';
import { CONTROLS, controlsNamed, lettersOf, nameOf } from './controls.ts';

/** Two presses within these milliseconds and pixels are a double press. Browsers only count clicks of a mouse. */
const DOUBLE_PRESS = { time: 700, distance: 24 };
/** Milliseconds. Players who press again sooner haven't read anything in between. */
const REPEAT_MS = 400;
/** The limits for double presses out of habit. A later press, or one beside it, has another purpose. */
const HABIT_LIMITS = { time: 333, distance: 12 };
const QUESTION_SELECTOR = 'form, [role=dialog]';
/** The answers to a question, which ignore presses until the player could have read it. */
const ANSWERS_SELECTOR = 'dialog:not(.clarge) :is(form > .crow, form > .cqs, fieldset, .agterms)';
const SWITCHED_ON =
  ':checked, [aria-pressed=true], [aria-expanded=true], [aria-current=page], [open] > summary';

type Target = ReturnType<typeof describe>;
interface Press extends Target {
  x: number;
  y: number;
  at: number;
}

let last: Press | undefined;
/** The last press, including those that were ignored. */
let latest = { x: 0, y: 0, at: Number.NEGATIVE_INFINITY };
let isSecond = false;
/** Whether the current press is a double one out of habit. */
let isHabitual = false;
let isLate = false;

/** Current presses by pointer. Busy phones may send the first click after the second finger has landed. */
const fingers = new Map<number, Press & { isSecond: boolean; isHabitual: boolean; isLate: boolean }>();

/** Whether the current press is the second of a double one. On the map, the first may have built something. */
export function isSecondPress() {
  return isSecond;
}

/** Whether it is a double press out of habit. Players who tap several things in a row mean each of them. */
export function isHabitualPress() {
  return isHabitual;
}

/** Whether the current press hits something that the player can't have seen yet. */
export function isLatePress() {
  return isLate;
}

function targetAt(x: number, y: number) {
  const under = document.elementFromPoint(x, y);
  return describe(under?.closest('label')?.control ?? under?.closest(CONTROLS) ?? under);
}

/** Describes what a press hits, as the player sees it. */
function describe(part: Element | null | undefined) {
  // Controls for repeated presses may change their text each time.
  const isSteady = !part || part.closest('[data-again]');
  const name = isSteady ? '' : `${nameOf(part)} ${isOn(part)} ${questionOf(part)}`;
  return { part, name, around: isSteady ? '' : wordsAround(part) };
}

/** Several questions in a row may have the same button in the same place. */
function questionOf(part: Element) {
  return lettersOf(part.closest(QUESTION_SELECTOR)?.querySelector('h3')?.textContent ?? '');
}

function isOn(part: Element) {
  const { popoverTargetElement: opened } = part as HTMLButtonElement;
  return part.matches(SWITCHED_ON) || Boolean(opened?.matches(':popover-open'));
}

/** Tells controls with the same name apart, by the text beside them. */
function wordsAround(part: Element) {
  const others = controlsNamed(document, nameOf(part)).filter((other) => other !== part);
  for (let list = part.parentElement; list && others.length; list = list.parentElement)
    if (others.some((other) => list?.contains(other))) return lettersOf(list.textContent);
  return '';
}

/** A rebuilt screen has new elements, but the same names in the same places. */
function isOther(target: Target, before: Target) {
  return target.name !== before.name || (target.part !== before.part && target.around !== before.around);
}

function isNew(target: Target, before: Press) {
  const current = targetAt(before.x, before.y);
  // New coins may have appeared in the same place, which the player also wants to collect.
  if ([current, before].every(({ part }) => part?.matches('.coin'))) return false;
  // An answer that has ignored the first press can be pressed again, except out of habit.
  if (!isHabitual && before.part?.matches(ANSWERS_SELECTOR)) return false;
  return (current.part !== before.part || target.part === before.part) && isOther(current, before);
}

/** Records a press. The second of a double one must not answer a question that the player hasn't read yet. */
function recordPress({ clientX: x, clientY: y, timeStamp: at }: MouseEvent, isTwice: boolean) {
  const target = targetAt(x, y);
  isSecond = isTwice;
  const isSoon =
    at - latest.at < HABIT_LIMITS.time && Math.hypot(x - latest.x, y - latest.y) < HABIT_LIMITS.distance;
  // The third press starts a new pair.
  isHabitual = isTwice && isSoon && !isHabitual;
  isLate = isSecond && last !== undefined && isNew(target, last);
  latest = { x, y, at };
  if (!isLate) last = { ...target, x, y, at };
  return { ...target, x, y, at, isSecond, isHabitual, isLate };
}

function isAgain({ clientX: x, clientY: y, timeStamp }: MouseEvent) {
  if (!last || (timeStamp - last.at > DOUBLE_PRESS.time && timeStamp - latest.at > REPEAT_MS)) return false;
  return isNear(x, y);
}

function isNear(x: number, y: number) {
  return last !== undefined && Math.hypot(x - last.x, y - last.y) < DOUBLE_PRESS.distance;
}

/** What had the focus when a key last pressed something. */
let entered: (Target & { at: number }) | undefined;

/** The focus may have moved to an answer before Enter or the space bar is pressed again. */
function pressKey(event: KeyboardEvent) {
  // Fingers and keys don't form a double press together.
  isSecond = isHabitual = false;
  const { key, timeStamp: at, repeat } = event;
  const control = document.activeElement?.closest(CONTROLS);
  // Outside of buttons, the space bar writes.
  if (key !== 'Enter' && (key !== ' ' || (!entered && control?.localName !== 'button'))) {
    entered = undefined;
    return;
  }
  const target = describe(control);
  const isTwice = entered && (repeat || at - entered.at < REPEAT_MS);
  // A key that is held down would press a button again and again.
  const isHeld = repeat && key === 'Enter' && target.name && control?.localName !== 'textarea';
  if (isHeld || (entered && isTwice && isOther(target, entered))) {
    event.preventDefault();
    event.stopImmediatePropagation();
  } else entered = { ...target, at };
}

export function install() {
  let isMouse = false;
  const press = (event: PointerEvent) => {
    const isTwice = isAgain(event);
    // The press could draw in a dialog that has just opened. The map recognises taps itself.
    const opened = isTwice && targetAt(event.clientX, event.clientY).part?.closest('dialog');
    if (opened && !opened.contains(last?.part ?? null)) event.stopPropagation();
    isMouse = event.pointerType === 'mouse';
    if (isMouse) {
      isSecond = isTwice;
      // Buttons that keep the focus in a field, such as "Send", get no `mousedown`, which would update this.
      isLate = false;
      return;
    }
    if (!isTwice) fingers.clear();
    fingers.set(event.pointerId, recordPress(event, isTwice));
  };
  const pressMouse = (event: MouseEvent) => {
    if (isMouse) recordPress(event, event.detail > 1);
    // Also keeps a field from opening the keyboard. Fingers send this event after they have lifted.
    if (isLate) event.preventDefault();
  };
  /** Restores the state of this finger's press, as another one may have started since. */
  const restore = (event: MouseEvent) => {
    const finger = isMouse ? undefined : fingers.get((event as PointerEvent).pointerId);
    if (finger) ({ isSecond, isHabitual, isLate } = finger);
    return finger;
  };
  const click = (event: MouseEvent) => {
    const finger = restore(event);
    // The first click may have changed the screen after this press.
    if (finger) isLate ||= isSecond && isNew(targetAt(finger.x, finger.y), finger);
    // Keys send clicks without `detail`, and only press what has the focus.
    if (!isLate || !event.detail) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  window.addEventListener('pointerdown', press, true);
  window.addEventListener('mousedown', pressMouse, true);
  window.addEventListener('click', click, true);
  window.addEventListener('keydown', pressKey, true);
  // After any other input, the player has seen where they are.
  for (const kind of ['pointerdown', 'input'])
    window.addEventListener(kind, () => {
      entered = undefined;
    });
  // Scrolling or moving the map isn't a press.
  const lift = (event: PointerEvent) => {
    const { type, clientX: x, clientY: y } = event;
    restore(event);
    if (type === 'pointercancel' || !isNear(x, y)) last = undefined;
  };
  for (const end of ['pointerup', 'pointercancel'] as const) window.addEventListener(end, lift, true);
  // After the phone's back button, the next press is a new one.
  goBack.after('double presses', () => {
    last = undefined;
  });
}
