import { goBack } from '../core/overlays.ts';
import { CONTROLS, lettersOf, named, nameOf } from './controls.ts';

/** So soon and so near, in milliseconds and pixels, a finger presses twice. Browsers count only a mouse's clicks. */
const TWICE = { time: 700, way: 24 };
/** Whoever presses again that soon has read nothing in between. */
const RUN = 400;
/** A double press from habit is over that soon, and stays that near: what comes later, or beside it, is another wish. */
const HABIT = { time: 333, way: 12 };
const QUESTION = 'form, [role=dialog]';
/** They hold the answers to a question, which take no press before anybody can have read it. */
const ANSWERS = 'dialog:not(.clarge) :is(form > .crow, form > .cqs, fieldset, .agterms)';
const ON = ':checked, [aria-pressed=true], [aria-expanded=true], [aria-current=page], [open] > summary';

type Met = ReturnType<typeof read>;
interface Press extends Met {
  x: number;
  y: number;
  at: number;
}

let last: Press | undefined;
/** Where and when a finger was last, which may have met something else since. */
let latest = { x: 0, y: 0, at: Number.NEGATIVE_INFINITY };
let isSecond = false;
/** Whether it is one from habit. */
let isDouble = false;
/** Whether a second press would meet what wasn't there at the first. */
let isLate = false;

/** Presses in a row, by their fingers: a phone that is at work tells of the first click when the next finger is there. */
const fingers = new Map<number, Press & { isSecond: boolean; isDouble: boolean; isLate: boolean }>();

/** Whether the press under way is the second of a double one. On the map, the first may have built something. */
export function isSecondPress() {
  return isSecond;
}

/** Whether it was pressed twice from habit. Whoever taps one after the other means each. */
export function isDoublePress() {
  return isDouble;
}

/** Whether nobody has seen yet what the press under way is on. */
export function isLatePress() {
  return isLate;
}

function metAt(x: number, y: number) {
  const under = document.elementFromPoint(x, y);
  return read(under?.closest('label')?.control ?? under?.closest(CONTROLS) ?? under);
}

/** What a press on it means, as far as the player can see it. */
function read(part: Element | null | undefined) {
  // What is there to be pressed again and again may say something else each time.
  const isSteady = !part || part.closest('[data-again]');
  const name = isSteady ? '' : `${nameOf(part)} ${isOn(part)} ${askedBy(part)}`;
  return { part, name, around: isSteady ? '' : wordsAround(part) };
}

/** Of several questions in a row, each has the same button in the same place. */
function askedBy(part: Element) {
  return lettersOf(part.closest(QUESTION)?.querySelector('h3')?.textContent ?? '');
}

function isOn(part: Element) {
  const { popoverTargetElement: opened } = part as HTMLButtonElement;
  return part.matches(ON) || Boolean(opened?.matches(':popover-open'));
}

/** Where several have the same name, each is about what stands beside it. */
function wordsAround(part: Element) {
  const others = named(document, nameOf(part)).filter((other) => other !== part);
  for (let list = part.parentElement; list && others.length; list = list.parentElement)
    if (others.some((other) => list?.contains(other))) return lettersOf(list.textContent);
  return '';
}

/** Built anew, a screen has the same in the same place. */
function isOther(met: Met, before: Met) {
  return met.name !== before.name || (met.part !== before.part && met.around !== before.around);
}

function isNew(met: Met, before: Press) {
  const there = metAt(before.x, before.y);
  // Whoever collects coins takes those that have come to the same place as gladly.
  if ([there, before].every(({ part }) => part?.matches('.coin'))) return false;
  // Whoever presses an answer anew that took no press yet has seen it. Twice from habit, they haven't.
  if (!isDouble && before.part?.matches(ANSWERS)) return false;
  return (there.part !== before.part || met.part === before.part) && isOther(there, before);
}

/** The second press of a double one means what the first has met, and never a question that nobody has read yet. */
function meet({ clientX: x, clientY: y, timeStamp: at }: MouseEvent, isTwice: boolean) {
  const met = metAt(x, y);
  isSecond = isTwice;
  const isSoon = at - latest.at < HABIT.time && Math.hypot(x - latest.x, y - latest.y) < HABIT.way;
  // The third of a row begins the next pair.
  isDouble = isTwice && isSoon && !isDouble;
  isLate = isSecond && last !== undefined && isNew(met, last);
  latest = { x, y, at };
  if (!isLate) last = { ...met, x, y, at };
  return { ...met, x, y, at, isSecond, isDouble, isLate };
}

function isAgain({ clientX: x, clientY: y, timeStamp }: MouseEvent) {
  if (!last || (timeStamp - last.at > TWICE.time && timeStamp - latest.at > RUN)) return false;
  return isNear(x, y);
}

function isNear(x: number, y: number) {
  return last !== undefined && Math.hypot(x - last.x, y - last.y) < TWICE.way;
}

/** What had the focus when a key last pressed something. */
let entered: (Met & { at: number }) | undefined;

/** An answer may have the focus by the time that Enter or the space bar is pressed for the second time. */
function pressKey(event: KeyboardEvent) {
  // Whatever a finger has pressed twice, keys begin something else.
  isSecond = isDouble = false;
  const { key, timeStamp: at, repeat } = event;
  const control = document.activeElement?.closest(CONTROLS);
  // Elsewhere than on buttons, spaces are written.
  if (key !== 'Enter' && (key !== ' ' || (!entered && control?.localName !== 'button'))) {
    entered = undefined;
    return;
  }
  const met = read(control);
  const isTwice = entered && (repeat || at - entered.at < RUN);
  // Held down, it would press a button again each time that has done its work.
  const isHeld = repeat && key === 'Enter' && met.name && control?.localName !== 'textarea';
  if (isHeld || (entered && isTwice && isOther(met, entered))) {
    event.preventDefault();
    event.stopImmediatePropagation();
  } else entered = { ...met, at };
}

export function install() {
  let isMouse = false;
  const press = (event: PointerEvent) => {
    const isTwice = isAgain(event);
    // In a window that has just opened, it would draw. The map may be moved at once, and knows what is a tap.
    const opened = isTwice && metAt(event.clientX, event.clientY).part?.closest('dialog');
    if (opened && !opened.contains(last?.part ?? null)) event.stopPropagation();
    isMouse = event.pointerType === 'mouse';
    if (isMouse) {
      isSecond = isTwice;
      // A button that leaves the focus in its field, such as "Send", gets no `mousedown` that would tell anew.
      isLate = false;
      return;
    }
    if (!isTwice) fingers.clear();
    fingers.set(event.pointerId, meet(event, isTwice));
  };
  const pressMouse = (event: MouseEvent) => {
    if (isMouse) meet(event, event.detail > 1);
    // Nor does it call the keyboard for a field. Fingers become a mouse once they have lifted.
    if (isLate) event.preventDefault();
  };
  /** Goes on with the finger's own press, whatever was told of another one meanwhile. */
  const goOn = (event: MouseEvent) => {
    const finger = isMouse ? undefined : fingers.get((event as PointerEvent).pointerId);
    if (finger) ({ isSecond, isDouble, isLate } = finger);
    return finger;
  };
  const click = (event: MouseEvent) => {
    const finger = goOn(event);
    // What the first click has brought there came after this press.
    if (finger) isLate ||= isSecond && isNew(metAt(finger.x, finger.y), finger);
    // Keys press only what has the focus.
    if (!isLate || !event.detail) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  window.addEventListener('pointerdown', press, true);
  window.addEventListener('mousedown', pressMouse, true);
  window.addEventListener('click', click, true);
  window.addEventListener('keydown', pressKey, true);
  // Whoever does anything else in between has seen where they are.
  for (const kind of ['pointerdown', 'input'])
    window.addEventListener(kind, () => {
      entered = undefined;
    });
  // A finger that scrolls, or moves the map, has pressed nothing.
  const lift = (event: PointerEvent) => {
    const { type, clientX: x, clientY: y } = event;
    goOn(event);
    if (type === 'pointercancel' || !isNear(x, y)) last = undefined;
  };
  for (const end of ['pointerup', 'pointercancel'] as const) window.addEventListener(end, lift, true);
  // Whoever has gone back by the phone's own button presses anew.
  goBack.after('double presses', () => {
    last = undefined;
  });
}
