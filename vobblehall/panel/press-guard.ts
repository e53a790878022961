import { mapTap } from '../map/controls/tap.ts';
import { tileCard, zezoPanel } from '../map/showing.ts';
import { $ } from '../shared/elements.ts';
import { CONTROLS, lettersOf, named, nameOf } from './controls.ts';

/** By then the click of a finger that was lifted has come, if it was one. */
const CLICK = 100;

/** What a finger is on. */
let pressed: Node | undefined;
/** What wanted to be built anew meanwhile. */
const late = new Set<() => void>();

/**
 * Whether a finger is on something in there. A button that is built anew between press and release gets no click, so
 * whoever builds it waits: `build` is called again once the finger has left.
 */
export function isUnderFinger(holder: Element | null, build: () => void) {
  if (!pressed || !holder?.contains(pressed)) return false;
  late.add(build);
  return true;
}

/** Builds something anew, at once or when the finger on it has left. */
export function buildFree(holder: Element, build: () => void) {
  if (!isUnderFinger(holder, build)) build();
}

function release() {
  pressed = undefined;
  const builds = [...late];
  late.clear();
  for (const build of builds) build();
}

/** So soon and so near, in milliseconds and pixels, a finger presses twice. Browsers count only a mouse's clicks. */
const TWICE = { time: 700, way: 24 };
const ON = ':checked, [aria-pressed=true], [aria-expanded=true], [aria-current=page], [open] > summary';

type Met = ReturnType<typeof metAt>;
let last: (Met & { at: number }) | undefined;
let isSecond = false;
/** Whether a second press would meet what wasn't there at the first. */
let isLate = false;

/** Whether the press under way is the second of a double one. On the map, the first may have built something. */
export function isSecondPress() {
  return isSecond;
}

/** What a press there means, as far as the player can see it. */
function metAt(x: number, y: number) {
  const under = document.elementFromPoint(x, y);
  const part = under?.closest('label')?.control ?? under?.closest(CONTROLS) ?? under;
  // What is there to be pressed again and again may say something else each time.
  const isSteady = !part || part.closest('[data-again]');
  const name = isSteady ? '' : `${nameOf(part)} ${isOn(part)}`;
  return { x, y, part, name, around: isSteady ? '' : wordsAround(part) };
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

function isNew(met: Met, before: Met) {
  const there = metAt(before.x, before.y);
  // Built anew, a screen has the same in the same place.
  if (there.part !== before.part) return there.name !== before.name || there.around !== before.around;
  return met.part === before.part && met.name !== before.name;
}

/** The second press of a double one means what the first has met, and never a question that nobody has read yet. */
function meet({ clientX, clientY, timeStamp: at }: MouseEvent, isTwice: boolean) {
  const met = metAt(clientX, clientY);
  isSecond = isTwice;
  isLate = isSecond && last !== undefined && isNew(met, last);
  if (!isLate) last = { ...met, at };
}

function isAgain({ clientX: x, clientY: y, timeStamp }: MouseEvent) {
  if (!last || timeStamp - last.at > TWICE.time) return false;
  return Math.hypot(x - last.x, y - last.y) < TWICE.way;
}

function keepToFirst() {
  let isMouse = false;
  const press = (event: PointerEvent) => {
    isMouse = event.pointerType === 'mouse';
    if (!isMouse) meet(event, isAgain(event));
  };
  const pressMouse = (event: MouseEvent) => {
    if (isMouse) meet(event, event.detail > 1);
    // Nor does it call the keyboard for a field. Fingers become a mouse once they have lifted.
    if (isLate) event.preventDefault();
  };
  const click = (event: MouseEvent) => {
    // Keys press only what has the focus.
    if (!isLate || !event.detail) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  window.addEventListener('pointerdown', press, true);
  window.addEventListener('mousedown', pressMouse, true);
  window.addEventListener('click', click, true);
  // A finger that scrolls has pressed nothing.
  window.addEventListener('pointercancel', () => {
    last = undefined;
  });
  // The map takes a press before it is a click.
  mapTap.wrap('press guard', (tap) => (px, py) => {
    if (!isLate) tap(px, py);
  });
}

export function install() {
  window.addEventListener('pointerdown', ({ target }) => {
    pressed = target instanceof Node ? target : undefined;
  });
  // What a click does may build anew at once.
  window.addEventListener(
    'click',
    () => {
      pressed = undefined;
      if (late.size) setTimeout(release);
    },
    true,
  );
  const lift = () => {
    const left = pressed;
    // Meanwhile the finger may be on the next one.
    setTimeout(() => left === pressed && release(), CLICK);
  };
  for (const end of ['pointerup', 'pointercancel']) window.addEventListener(end, lift, true);

  for (const slot of [zezoPanel, tileCard])
    slot.wrap('press guard', (build) => () => {
      if (!isUnderFinger($('cpanel'), slot)) build();
    });
  keepToFirst();
}
