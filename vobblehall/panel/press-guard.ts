import { mapTap, selectPlot } from '../map/controls/tap.ts';
import { tileCard, zezoPanel } from '../map/showing.ts';
import { ZEZO } from '../map/state.ts';
import { isPressedAgain } from '../map/sync/actions.ts';
import { $ } from '../shared/elements.ts';
import { isLatePress, isSecondPress } from './double-press.ts';

/** By then the click of a finger that was lifted has come, if it was one. */
const CLICK = 100;

/**
 * So many pixels a finger moves the map while it taps. Further away, it was moved to show the plot of the first tap, and
 * has another one under the finger.
 */
const SHAKES = 12;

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

let isTaken = false;

/** The press under way takes something from the map. When it was a double one, nobody means the plot that lay below. */
export function takeFromMap() {
  isTaken = true;
}

function release() {
  pressed = undefined;
  const builds = [...late];
  late.clear();
  for (const build of builds) build();
}

export function install() {
  /** Where the map was at the first press of a double one. */
  let seenFrom = ZEZO.cam;
  window.addEventListener('pointerdown', ({ target }) => {
    pressed = target instanceof Node ? target : undefined;
    if (isSecondPress()) return;
    seenFrom = ZEZO.cam;
    isTaken = false;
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
  isPressedAgain.fill('press guard', isSecondPress);
  // The map takes a press before it is a click.
  mapTap.wrap('press guard', (tap) => (px, py) => {
    const { cam } = ZEZO;
    const moved = cam && seenFrom ? Math.hypot(cam.x - seenFrom.x, cam.y - seenFrom.y) : 0;
    if (!isLatePress() && !(isSecondPress() && moved > SHAKES)) tap(px, py);
  });
  selectPlot.wrap('press guard', (select) => (plot) => {
    if (!isTaken || !isSecondPress()) select(plot);
  });
}
