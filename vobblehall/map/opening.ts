import { hasChanged, newsCame } from '../core/news/news.ts';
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
import { firstLook, OWN, zezoLoad, zezoLoadNews } from './sync/loading.ts';

const EVERY = 30_000;
/** In a busy city, all that happens within this time is shown at once. */
const OFTEN_ENOUGH = 3000;

let isWaiting = false;
let shownAt = 0;

/** Starts the city, or goes on with it where the player left it. Features that begin with it add themselves. */
export const zezoShow = slot(() => {
  sprLoad();
  wxFetch();
  envUpdate();
  if (ZEZO.ready) firstLook();
  wxChip();
  zezoInput();
  zezoLoop();
  zezoLoad();
  zezoPanel();
});

/** The city opens with its tab, and is read again while it is looked at. */
export function install() {
  tab.after('city', () => {
    if (curTab === 'zezo') zezoShow();
  });
  setInterval(() => {
    if (curTab !== 'zezo' || document.hidden) return;
    zezoLoad();
    wxFetch();
    // On a bad network, their list may not have come.
    readPictures();
  }, EVERY);
  newsCame.after('city', (names) => {
    // Somebody has built, paid the player or offered them something, all of which has just been read when the page first
    // hears of it.
    const isForPlayer = OWN.some((name) => names.has(name) && hasChanged(name));
    if (isWaiting || !(isForPlayer || names.has('empire_map'))) return;
    isWaiting = true;
    setTimeout(loadAgain, Math.max(0, shownAt + OFTEN_ENOUGH - Date.now()));
  });
}

function loadAgain() {
  isWaiting = false;
  shownAt = Date.now();
  if (curTab === 'zezo') void zezoLoadNews();
  // It is read once the player comes back to it.
  else ZEZO.at = 0;
}
