import '../../../../page/look/trading/lobby.css';
import { msLoad, pzBar } from '../../../core/page/page-calls.ts';
import { curTab, enableTab, runWhileOpen, tab } from '../../../core/page/tabs.ts';
import { whenCalled } from '../../../core/parts.ts';
import { onWho } from '../../../core/player.ts';
import { $ } from '../../../shared/elements.ts';
import { D, readDesk } from '../desk/account.ts';
import { weekLoaded } from '../predictions/week.ts';
import { homeFeed } from './floor.ts';
import { showHero } from './hero.ts';
import { build } from './layout.ts';
import { homeLead, leadUi } from './leaders.ts';
import { msUi, readMissions } from './missions.ts';
import { homeModes, homeMx, readPlace } from './modes.ts';
import { homePlayer } from './player-card.ts';
import { roadUi } from './road.ts';
import { ROAD, roadLoad } from './road-state.ts';
import { homeTimeline, readRound } from './week.ts';

const bzTeaser = whenCalled(() => import('../blitz/teaser.ts'), 'bzTeaser');

/** Adds the first section of the trading games. It is built when the player opens it. */
export function install() {
  enableTab('home');
  const ifOpen = (run: () => unknown) => () => curTab === 'home' && run();
  runWhileOpen('home', 4, homeShow);
  runWhileOpen('home', 20, read);
  tab.after('missions of the lobby', ifOpen(readMissions));
  tab.after('chart game in the lobby', ifOpen(bzTeaser));
  weekLoaded.after('lobby', ifOpen(homeModes));
  msLoad.after('missions of the lobby', ifOpen(readMissions));
  // The check-in is one of the missions.
  document.addEventListener('korl-pass', ifOpen(readMissions));
  // The page reloads the missions itself if another player signs in.
  onWho.after('lobby', () => {
    D.acct = null;
    Object.assign(ROAD, { clan: null, wallet: null });
    if (curTab === 'home') return read();
  });
}

function homeShow() {
  if (!$('bchero')) {
    build();
    pzBar();
  }
  for (const part of [showHero, homePlayer, homeTimeline, homeModes, msUi, roadUi, leadUi]) part();
}

/** Keeps the old data after a failure. */
async function read() {
  homeShow();
  await Promise.allSettled(
    [readDesk, roadLoad, readRound, readPlace, homeMx, homeLead, homeFeed].map((each) => each()),
  );
  homeShow();
}
