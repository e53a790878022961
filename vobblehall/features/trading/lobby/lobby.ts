import { msLoad } from '../../../core/page/page-calls.ts';
import { curTab, tab, wake, whileOpen } from '../../../core/page/tabs.ts';
import { onWho } from '../../../core/player.ts';
import { v5World } from '../../../map/showing.ts';
import { $ } from '../../../shared/elements.ts';
import { D, readDesk } from '../desk/account.ts';
import { addStyles } from '../styles.ts';
import { readFloor } from './floor.ts';
import { showHero } from './hero.ts';
import { build } from './layout.ts';
import { readLeaders, showLeaders } from './leaders.ts';
import { readMissions, showMissions } from './missions.ts';
import { readModes, showModes } from './modes.ts';
import { showPlayer } from './player-card.ts';
import { showRoad } from './road.ts';
import { ROAD, readRoad } from './road-state.ts';
import { readRound, showWeek } from './week.ts';

/** The page's first section from the time of the trading games. It is built when somebody comes to it. */
export function install() {
  wake('home');
  addStyles('lobby');
  globalThis.__bcWorld = (world) => v5World(world, true);
  const ifOpen = (run: () => unknown) => () => curTab === 'home' && run();
  whileOpen('home', 4, show);
  whileOpen('home', 20, read);
  tab.after('missions of the lobby', ifOpen(readMissions));
  msLoad.after('missions of the lobby', ifOpen(readMissions));
  // The page reads the missions of whoever plays now by itself.
  onWho.after('lobby', () => {
    D.acct = null;
    Object.assign(ROAD, { clan: null, wallet: null });
    if (curTab === 'home') return read();
  });
}

function show() {
  if (!$('bchero')) build();
  for (const part of [showHero, showPlayer, showWeek, showModes, showMissions, showRoad, showLeaders]) part();
}

/** What can't be read stays as it was. */
async function read() {
  show();
  await Promise.allSettled(
    [readDesk, readRoad, readRound, readModes, readLeaders, readFloor].map((each) => each()),
  );
  show();
}
