import { goBack, stepsBack } from '../overlays.ts';

/** How an entry of the browser's history was reached. */
interface Way {
  /** So many steps back lies the city, or the place in this tab from which the player came here. */
  overCity?: number;
  overPlace?: number;
  /** Which place of the page this is, counted from where the player came in. */
  place?: number;
  /** So many entries of this place lie below, each for one of the `stepsBack`. */
  steps?: number;
}

export function way(): Way {
  return history.state ?? {};
}

/** With a new way there, the browser also remembers where the player was. */
export function writeAddress(hash: string, newWay?: Way) {
  const address = location.pathname + location.search + hash;
  try {
    if (newWay) history.pushState({ ...newWay, place: (way().place ?? 0) + 1 }, '', address);
    else history.replaceState(history.state, '', address);
  } catch {
    // The tab opens all the same where the history is blocked.
  }
  here = way();
}

/**
 * Lets the browser's way back, which is the phone's back button, close what is open before it leaves the page. Whatever
 * adds to the `stepsBack` calls this when it opens. Entries that are left over serve the next one: a browser passes over
 * those that are written without a press.
 */
export function keepWayBack() {
  // The phone app tells of its back button itself.
  if (globalThis.DeduVevu || hasGoneBack) return;
  try {
    // An entry without a state is one that the browser has made for a link.
    if (!history.state) history.replaceState({}, '');
    for (let { steps = 0 } = way(); steps < stepsBack().length; steps++) {
      const { overCity } = way();
      history.pushState({ ...way(), ...(overCity && { overCity: overCity + 1 }), steps: steps + 1 }, '');
    }
  } catch {
    // Where the history is blocked, each thing still has its own way to close it.
  }
  here = way();
}

/** The entry on which the player is. */
let here: Way = {};

/**
 * The player went back, and has pressed nothing since. A browser that sees a page write an entry then, such as for the
 * question whether to close a window, passes over all of the page's at the next way back, and leaves it.
 */
let hasGoneBack = false;

function press() {
  hasGoneBack = false;
  keepWayBack();
}

export function install() {
  here = way();
  const isFirst = history.length === 1;
  document.addEventListener('toggle', keepWayBack, true);
  const hearKey = (event: KeyboardEvent) => {
    // The map and all drawings have arrows of their own.
    if (event.altKey && event.key.startsWith('Arrow')) event.stopImmediatePropagation();
    // On the map, it opens something without a click.
    else if (event.key === 'Enter' && hasGoneBack) press();
  };
  window.addEventListener('keydown', hearKey, true);
  window.addEventListener('popstate', () => {
    const before = here;
    here = way();
    const { place, steps = 0 } = here;
    if (!history.state || place !== before.place || steps >= (before.steps ?? 0)) return;
    hasGoneBack = true;
    // A sheet that a thumb pulls up by its edge comes without a click.
    for (const kind of ['touchend', 'click'])
      window.addEventListener(kind, press, { capture: true, once: true });
    if (goBack()) return;
    // Nothing is open any more: the player wants to leave.
    const all = isFirst && !place ? steps : steps + 1;
    if (all) history.go(-all);
  });
}
