import type { ClashState } from '../../../../records/clans/clash.ts';
import { forgetWithPlayer } from '../../../core/last-answer.ts';
import { onWho } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { everySecond } from '../../../panel/each-second.ts';
import { sayFailed, v3Head } from '../../../panel/kit.ts';
import { emptyRooms } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { refreshScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { happenings } from '../../home/happenings.ts';
import { waiting } from '../../home/season-row.ts';
import { showFight } from './fight.ts';
import { showClan } from './own-clan.ts';
import { showHistory, showRanking, showRules } from './records.ts';
import { CS, csLoad } from './state.ts';
import { showWayIn } from './way-in.ts';
import { clashHappens, clashWaits } from './whats-on.ts';

const POLL = 20_000;

let askedAt = 0;
let hasFailed = false;
let shown = '';

/** Two clans fight for two days. */
export function clashPanel(body: HTMLElement) {
  v3Head(body, '⚔️ Clan Clash', 'Clan against clan for 48 hours. Work together to win.');
  shown = JSON.stringify(CS.d);
  if (CS.d) showState(body, CS.d);
  else if (hasFailed) sayFailed(body, 'Could not load. Try again in a moment.', read);
  else body.append(el('div', 'cwait'), el('div', 'cwait'));
  everySecond(body.lastElementChild as HTMLElement, () => {
    if (!document.hidden && Date.now() - askedAt > POLL) read();
  });
}

export function install() {
  V3P.clash = clashPanel;
  CG_IT.clash = {
    icon: '⚔️',
    title: 'Clan Clash',
    subtitle: 'Clan against clan for 48 hours',
    words: 'fight battle war duel attack castle',
    groups: { compete: 70, me: 150 },
  };
  happenings.clash = clashHappens;
  waiting.clash = { hint: 'Waiting for you', count: clashWaits };
  emptyRooms.clash = () => !ZEZO.me?.earned;
  for (const [code, text] of Object.entries(refusals)) CERR[code] ??= text;
  forgetWithPlayer('clan clash', CS);
  onWho.after('polling of the clan clash', () => {
    askedAt = 0;
  });
}

const refusals = {
  not_officer: 'Only the leader or an officer of the clan can do that.',
  no_such_clan: 'That clan does not exist.',
  clash_size_them: 'That clan is not full enough to fight: 8 of the 10 places are needed.',
  clash_size: 'Your clan needs at least 8 of its 10 places filled to fight.',
  clash_busy_them: 'That clan is already fighting another clan.',
  clash_busy: 'Your clan is already in a clash.',
  clash_open: 'There is already a challenge between your two clans.',
  clash_many: 'Your clan has 3 challenges waiting. Take one back first.',
  clash_gone: 'That challenge is gone.',
  no_clash: 'Your clan is not in a clash right now, or you joined after it started.',
  clash_over: 'This clash is over.',
  clash_rest: 'No attacks left. You get new ones every 24 hours of the clash.',
};

/** The screen is built again only for what is new: a shot may be in the air. */
async function read() {
  askedAt = Date.now();
  hasFailed = await csLoad(true).then(
    () => false,
    () => true,
  );
  if (!CS.d || JSON.stringify(CS.d) !== shown) refreshScreen('clash');
}

function showState(body: HTMLElement, state: ClashState) {
  const { clan, live } = state;
  if (!clan) showWayIn(body, state);
  else if (live) showFight(body, live, state.rules);
  else showClan(body, clan, state);
  showHistory(body, state);
  showRules(body, state);
  showRanking(body, state);
}
