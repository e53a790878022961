import '../../../../page/look/clans/clash.css';
import { type ClashState, clashRules } from '../../../../records/clans/clash.ts';
import { beforeNotification } from '../../../core/news/news.ts';
import { onWho } from '../../../core/player.ts';
import { everySecond } from '../../../panel/each-second.ts';
import { loadingLine, showFailure, v3Head } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { showClanInvitation } from './clan-invitation.ts';
import { showFight } from './fight.ts';
import { showClan } from './own-clan.ts';
import { showHistory, showRanking, showRules } from './records.ts';
import { CS, csLoad } from './state.ts';

const POLL_INTERVAL_MS = 20_000;

let askedAt = 0;
let hasFailed = false;
let shownState = '';

export function screen(body: HTMLElement) {
  v3Head(body, '⚔️ Clan Clash', `Clan against clan for ${clashRules.hours} hours. Work together to win.`);
  shownState = JSON.stringify(CS.d);
  if (CS.d) showState(body, CS.d);
  else if (hasFailed) showFailure(body, 'Could not load. Try again in a moment.', read);
  else body.append(loadingLine());
  everySecond(body.lastElementChild as HTMLElement, () => {
    if (!document.hidden && Date.now() - askedAt > POLL_INTERVAL_MS) read();
  });
}

export function install() {
  onWho.after('polling of the clan clash', () => {
    askedAt = 0;
  });
  // The notice may be about a challenge.
  beforeNotification('polling of the clan clash', () => {
    askedAt = 0;
  });
}

/** Only rebuilds the screen after a change, as a shot may be in the air. */
async function read() {
  askedAt = Date.now();
  hasFailed = await csLoad(true).then(
    () => false,
    () => true,
  );
  if (!CS.d || JSON.stringify(CS.d) !== shownState) refreshScreen('clash');
}

function showState(body: HTMLElement, state: ClashState) {
  const { clan, live } = state;
  if (!clan) showClanInvitation(body, state);
  else if (live) showFight(body, live, state.rules);
  else showClan(body, clan, state);
  showHistory(body, state);
  showRules(body, state);
  showRanking(body, state);
}
