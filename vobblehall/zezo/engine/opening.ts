import { slot } from '../../core/slot.ts';
import { curTab, tab } from '../../core/tabs.ts';
import { zezoLoop } from './frame-loop.ts';
import { envUpdate } from './light.ts';
import { wxFetch } from './live-weather.ts';
import { zezoLoad } from './loading.ts';
import { zezoInput } from './pointer-input.ts';
import { zezoPanel } from './showing.ts';
import { sprLoad } from './sprites.ts';
import { wxChip } from './weather-chip.ts';

const EVERY = 30_000;

/** Starts the city, or goes on with it where the player left it. Features that begin with it add themselves. */
export const zezoShow = slot(() => {
  sprLoad();
  wxFetch();
  envUpdate();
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
    if (curTab === 'zezo' && !document.hidden) zezoLoad();
  }, EVERY);
}
