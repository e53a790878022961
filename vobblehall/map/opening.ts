import { hasChanged, viewsChanged } from '../core/news/news.ts';
import { curTab, tab } from '../core/page/tabs.ts';
import { slot } from '../core/slot.ts';
import { zezoInput } from './controls/pointer-input.ts';
import { zezoLoop } from './frame/frame-loop.ts';
import { envUpdate } from './light/light.ts';
import { wxFetch } from './light/live-weather.ts';
import { wxChip } from './light/weather-chip.ts';
import { readPictures, sprLoad } from './pictures/sprites.ts';
import { zezoPanel } from './showing.ts';
import { ZEZO } from './state.ts';
import { PLAYER_CHANGES, showFirstView, zezoLoad, zezoLoadNews } from './sync/loading.ts';

const RELOAD_INTERVAL_MS = 30_000;
/** Milliseconds in which a busy city collects changes, to show them together. */
const MIN_INTERVAL_MS = 3000;

let isWaiting = false;
let shownAt = 0;

/** Starts the city, or resumes it. Features that start with it add themselves. */
export const zezoShow = slot(() => {
  sprLoad();
  wxFetch();
  envUpdate();
  if (ZEZO.ready) showFirstView();
  wxChip();
  zezoInput();
  zezoLoop();
  zezoLoad();
  zezoPanel();
});

export function install() {
  tab.after('city', () => {
    if (curTab === 'zezo') zezoShow();
  });
  setInterval(() => {
    if (curTab !== 'zezo' || document.hidden) return;
    zezoLoad();
    wxFetch();
    // The list of pictures may have failed to load.
    readPictures();
  }, RELOAD_INTERVAL_MS);
  viewsChanged.after('city', (names) => {
    // Ignores the first report of each name, as the page has just read that data.
    const isForPlayer = PLAYER_CHANGES.some((name) => names.has(name) && hasChanged(name));
    if (isWaiting || !(isForPlayer || names.has('empire_map'))) return;
    isWaiting = true;
    setTimeout(reload, Math.max(0, shownAt + MIN_INTERVAL_MS - Date.now()));
  });
}

function reload() {
  isWaiting = false;
  shownAt = Date.now();
  if (curTab === 'zezo') void zezoLoadNews();
  // Reloads when the player comes back.
  else ZEZO.at = 0;
}
