import { showProfile } from '../../../core/identity/profile.ts';
import { curTab, go } from '../../../core/page/tabs.ts';
import { onWho, verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { $, el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { cgNext } from '../../guide/next-goal.ts';
import { podium, type Step } from '../podium.ts';
import { isOwn, isRunning, NOT_YET, type RaceRow, raceRow, readRace, timeLeft } from '../race.ts';

const MEDALS = ['🥇', '🥈', '🥉'];

const newRequest = requestOrder();

export function install() {
  onWho.after('this week', () => {
    if (curTab === 'boards') void show();
  });
}

/** Shows the leaders of the current race, and the player's next step in the city. */
export async function show() {
  const box = $('bnow');
  if (!box) return;
  const { isLatest } = newRequest();
  const race = await readRace().catch(() => null);
  if (!isLatest()) return;
  const first = el('div');
  first.append(el('h3', null, 'Who leads this week'), el('p', 'gold', timeLeft(race?.best.length !== 0)));
  if (race) showLeaders(first, race.best, race.mine);
  else {
    first.append(el('p', 'cnone', "The race can't be read right now."));
    v3Btn(first, 'Try again', show, 'ghost');
  }
  box.replaceChildren(first, invitation());
}

function invitation() {
  const part = el('div', 'binvite');
  const tower = el('img');
  Object.assign(tower, { src: '/vobblehall/pictures/lot-spire-day.webp', alt: '' });
  part.append(tower);
  // The city may not be loaded yet.
  const isKnown = ZEZO.me || !verified();
  const goal = isKnown ? cgNext() : null;
  const next = el('p');
  next.append('Your next step: ', el('b', null, goal?.text ?? 'Collect your rent and build on'));
  part.append(next);
  v3Btn(part, verified() ? 'Play on' : 'Play now', () => {
    go('zezo');
    showScreen('emp');
  });
  return part;
}

function showLeaders(part: HTMLElement, best: RaceRow[], ownRow?: RaceRow) {
  const step = (place: number): Step => {
    const row = best[place];
    return {
      mark: MEDALS[place] ?? '',
      handle: row?.handle,
      text: row ? `${pts(row.zezo_points)} pts` : 'Still free',
    };
  };
  part.append(podium([step(0), step(1), step(2)], showProfile));
  if (!best.length) {
    const text = 'Nobody has points yet: whoever collects rent or builds first takes the lead.';
    part.append(el('p', null, isRunning() ? text : NOT_YET));
  }
  const place = best.findIndex(isOwn);
  const own = ownRow ?? best[place];
  if (!own || (place >= 0 && place < MEDALS.length)) return;
  const list = el('ol', 'clist');
  list.append(raceRow(own, own.place ?? place + 1));
  part.append(list);
}
