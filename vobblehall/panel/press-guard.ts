import { mapTap, selectPlot } from '../map/controls/tap.ts';
import { tileCard, zezoPanel } from '../map/showing.ts';
import { ZEZO } from '../map/state.ts';
import { isPressedAgain } from '../map/sync/actions.ts';
import { $ } from '../shared/elements.ts';
import { isLatePress, isSecondPress } from './double-press.ts';

/** Milliseconds after a finger has lifted, by which its click has arrived. */
const CLICK_DELAY_MS = 100;

/** Pixels. If the map moves further during a double tap, another plot is under the finger at the second one. */
const MAX_MOVEMENT = 12;

let pressed: Node | undefined;
/** Functions that rebuild something once the finger has lifted. */
const late = new Set<() => void>();

/** Whether a finger presses something in `holder`. Postpones `build` then, as the click would get lost. */
export function isUnderFinger(holder: Element | null, build: () => void) {
  if (!pressed || !holder?.contains(pressed)) return false;
  late.add(build);
  return true;
}

/** Rebuilds something immediately, or when the finger on it has lifted. */
export function buildWhenReleased(holder: Element, build: () => void) {
  if (!isUnderFinger(holder, build)) build();
}

let hasRemoved = false;

/** Call this when a press removes something from the map, so that a double press doesn't select the plot below. */
export function markRemoved() {
  hasRemoved = true;
}

function release() {
  pressed = undefined;
  const builds = [...late];
  late.clear();
  for (const build of builds) build();
}

export function install() {
  /** The camera at the first press of a double one. */
  let firstCamera = ZEZO.cam;
  window.addEventListener('pointerdown', ({ target }) => {
    pressed = target instanceof Node ? target : undefined;
    if (isSecondPress()) return;
    firstCamera = ZEZO.cam;
    hasRemoved = false;
  });
  // The click itself may rebuild something.
  window.addEventListener(
    'click',
    () => {
      pressed = undefined;
      if (late.size) setTimeout(release);
    },
    true,
  );
  const lift = (event: Event) => {
    // The browser has started to scroll. The finger is still down, and removing what it touches would stop the scroll.
    if (event.type === 'pointercancel' && 'pointerType' in event && event.pointerType === 'touch') return;
    const lifted = pressed;
    // The finger may press something else by then.
    setTimeout(() => lifted === pressed && release(), CLICK_DELAY_MS);
  };
  for (const end of ['pointerup', 'pointercancel', 'touchend', 'touchcancel'])
    window.addEventListener(end, lift, true);

  for (const slot of [zezoPanel, tileCard])
    slot.wrap('press guard', (build) => () => {
      if (!isUnderFinger($('cpanel'), slot)) build();
    });
  isPressedAgain.fill('press guard', isSecondPress);
  // The map handles a press before its click.
  mapTap.wrap('press guard', (tap) => (px, py) => {
    const { cam } = ZEZO;
    const moved = cam && firstCamera ? Math.hypot(cam.x - firstCamera.x, cam.y - firstCamera.y) : 0;
    if (!isLatePress() && !(isSecondPress() && moved > MAX_MOVEMENT)) tap(px, py);
  });
  selectPlot.wrap('press guard', (select) => (plot) => {
    if (!hasRemoved || !isSecondPress()) select(plot);
  });
}
