import { backSteps, goBack } from '../overlays.ts';

/** The state of an entry in the browser's history. */
interface HistoryState {
  /** The number of entries back to the city, or to the place in this tab from which the player came. */
  overCity?: number;
  overPlace?: number;
  /** Counts the places that the player has visited in this page. */
  place?: number;
  /** The number of entries for this place, one for each of the `backSteps`. */
  steps?: number;
}

export function historyState(): HistoryState {
  return history.state ?? {};
}

/** Changes the address. `newWay` adds an entry to the browser's history. */
export function writeAddress(hash: string, newWay?: HistoryState) {
  const address = location.pathname + location.search + hash;
  try {
    if (newWay) history.pushState({ ...newWay, place: (historyState().place ?? 0) + 1 }, '', address);
    else history.replaceState(history.state, '', address);
  } catch {
    // If the browser blocks its history, the tab still opens.
  }
  current = historyState();
}

/**
 * Adds entries to the browser's history, so that its back button closes what is open before leaving the page. Call this
 * after opening anything in `backSteps`. Reuses old entries, as browsers skip those added without a press.
 */
export function updateHistory() {
  // The phone app handles its back button itself.
  if (globalThis.DeduVevu || hasGoneBack) return;
  try {
    // Entries without a state were added by the browser, for a link.
    if (!history.state) history.replaceState({}, '');
    for (let { steps = 0 } = historyState(); steps < backSteps().length; steps++) {
      const { overCity } = historyState();
      history.pushState(
        { ...historyState(), ...(overCity && { overCity: overCity + 1 }), steps: steps + 1 },
        '',
      );
    }
  } catch {
    // If the browser blocks its history, everything can still be closed by its own button.
  }
  current = historyState();
}

let current: HistoryState = {};

/**
 * The player has gone back, and pressed nothing since. If the page adds an entry now, such as for a question before a
 * window closes, browsers skip all its entries on the next way back, and leave the page.
 */
let hasGoneBack = false;

function press() {
  hasGoneBack = false;
  updateHistory();
}

export function install() {
  current = historyState();
  const isFirst = history.length === 1;
  document.addEventListener('toggle', updateHistory, true);
  const handleKey = (event: KeyboardEvent) => {
    // Alt and an arrow key navigate the browser. The map and all drawings would also react.
    if (event.altKey && event.key.startsWith('Arrow')) event.stopImmediatePropagation();
    // On the map, this key opens something without a click.
    else if (event.key === 'Enter' && hasGoneBack) press();
  };
  window.addEventListener('keydown', handleKey, true);
  window.addEventListener('popstate', () => {
    const before = current;
    current = historyState();
    const { place, steps = 0 } = current;
    if (!history.state || place !== before.place || steps >= (before.steps ?? 0)) return;
    hasGoneBack = true;
    // Pulling up a sheet by its edge triggers no click.
    for (const kind of ['touchend', 'click'])
      window.addEventListener(kind, press, { capture: true, once: true });
    if (goBack()) return;
    // Nothing is open any more, so the player wants to leave.
    const all = isFirst && !place ? steps : steps + 1;
    if (all) history.go(-all);
  });
}
