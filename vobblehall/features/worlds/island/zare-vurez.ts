import { ISLAND } from '../../../../records/plots.ts';
import {
  ISLAND_LEVEL,
  ISLAND_MIDDLE,
  ISLAND_PLOTS,
  ISLAND_SIDE,
  isIslandLand,
  ZARE_VUREZ,
} from '../../../../records/worlds/island.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { openWorld } from '../open-world.ts';

/** Adds Zare Vurez, an island where plots are paid in $KORL. */
export function install() {
  Object.assign(CERR, REFUSALS);
  V3P.island = whenOpened(() => import('./island-screen.ts'));
  openWorld(
    {
      number: ZARE_VUREZ,
      icon: '🌴',
      name: 'Zare Vurez',
      short: 'Beach',
      about: `A tropical island with blue sea, white beaches and palm trees. Plots are paid in $KORL and open at empire level ${ISLAND_LEVEL}; everyone can visit.`,
      postcard: 'pictures/card-island.webp',
      flight: 'Flying to Zare Vurez…',
      panel: 'island',
      hint: 'Tap a plot on the island.',
      zoom: { narrow: 1.1, wide: 1.1 },
      look: { x: ISLAND_MIDDLE, y: ISLAND_MIDDLE },
      edges: { x: ISLAND - 0.5, y: ISLAND - 0.5, across: ISLAND_SIDE, down: ISLAND_SIDE },
      cellAt: (x, y) => (isIslandLand(x, y) ? { x, y } : null),
    },
    () => import('./sights.ts'),
    {
      falling: 'rain',
      weather: (city) => (city === 'snow' ? 'clear' : city),
    },
  );
}

const REFUSALS = {
  island_locked: `🔒 Building on Zare Vurez opens at empire level ${ISLAND_LEVEL}.`,
  island_full: `You can own up to ${ISLAND_PLOTS} plots on Zare Vurez.`,
  island_apart: 'Island plots must be next to your other island plots.',
};
