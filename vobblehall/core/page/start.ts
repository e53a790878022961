import { renderId } from '../identity/identity-bar.ts';
import { showProfile } from '../identity/profile.ts';
import { justLoggedIn } from '../identity/sign-in.ts';
import { toast } from '../message.ts';
import { AUTH, handle, onWho, playerKnown } from '../player.ts';
import { soundUi } from '../sounds.ts';
import { clock } from './market-clock.ts';
import {
  board,
  bsChart,
  bsChips,
  bsLoad,
  bsNow,
  clLoad,
  hof,
  loadFeed,
  loadRound,
  msLoad,
  prizes,
  pzBar,
  refreshDesk,
  results,
  ticketUi,
  wlUi,
} from './page-calls.ts';
import { loadPrices } from './prices.ts';
import { curTab, tab, tabOf } from './tabs.ts';

/** Opens the page, after all features have started and the player is known. */
export function start() {
  renderId();
  soundUi();
  runEvery(30, clock);
  ticketUi();
  runEveryWhileVisible(90, msLoad);
  tab(tabOf(location.hash) ?? 'zezo');
  window.scrollTo(0, 0);
  runEveryWhileVisible(60, () => loadPrices().then(refreshDesk));
  loadRound();
  runEveryWhileVisible(20, loadFeed);
  runEveryWhileVisible(90, pzBar);
  bsChart('AVAX');
  bsChips();
  bsNow();
  bsLoad(true);
  board();
  hof();
  prizes();
  wlUi();
  firstProfile();
  if (justLoggedIn && AUTH?.handle) toast(`Welcome, ${AUTH.handle}! Your name is verified.`);
  playerKnown();
}

export function install() {
  onWho.after('page', () => {
    msLoad();
    prizes();
    if (curTab === 'clans') clLoad();
    refreshDesk();
    results();
    board();
    firstProfile(true);
  });
}

/** Opens the profile that the address names, or else preloads the player's own. */
function firstProfile(ownOnly = false) {
  const named = new URLSearchParams(location.search).get('u') ?? '';
  const own = handle();
  if (!/^\w{1,15}$/.test(named)) {
    if (own) showProfile(own, true);
  } else if (!ownOnly) showProfile(`@${named}`);
}

function runEvery(seconds: number, run: () => unknown) {
  run();
  setInterval(run, seconds * 1000);
}

/** Like `runEvery`, but pauses while the page is hidden. */
function runEveryWhileVisible(seconds: number, run: () => unknown) {
  run();
  setInterval(() => document.hidden || run(), seconds * 1000);
}
