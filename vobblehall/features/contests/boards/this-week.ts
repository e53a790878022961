import { curTab, go } from '../../../core/page/tabs.ts';
import { onWho, verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { $, el } from '../../../shared/elements.ts';
import { cgNext } from '../../guide/next-goal.ts';
import { type Pot, pzPot } from '../prizes/pot.ts';
import { potText } from '../prizes/prize-bar.ts';
import { isOwn, type RaceRow, raceList, readRace, timeLeft } from '../race.ts';

const LEADERS = 3;

let latest = 0;

export function install() {
  onWho.after('this week', () => {
    if (curTab === 'boards') void show();
  });
}

/** On top of the prizes: who leads the race right now, and what to do next in the city. */
export async function show() {
  const box = $('bnow');
  if (!box) return;
  const asked = ++latest;
  const [race, pot] = await Promise.all([readRace().catch(() => null), pzPot().catch(() => null)]);
  if (asked !== latest) return;
  const first = el('div');
  first.append(el('h3', null, 'Who leads this week'), el('p', 'gold', timeLeft()));
  if (race) first.append(leaders(race.best, race.mine));
  else {
    first.append(el('p', 'cnone', "The race can't be read right now."));
    v3Btn(first, 'Try again', show, 'ghost');
  }
  box.replaceChildren(first, invitation(pot));
}

/** What can be won, and the way back into the city. */
function invitation(pot: Pot | null) {
  const part = el('div', 'binvite');
  const tower = el('img');
  Object.assign(tower, { src: '/vobblehall/pictures/lot-spire-day.webp', alt: '' });
  part.append(tower);
  if (pot) part.append(el('b', 'bpot', potText(pot)), el('small', null, "in this week's pot"));
  // The city itself may not have been read yet.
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

function leaders(best: RaceRow[], mine?: RaceRow) {
  if (!best.length)
    return el('p', null, 'Nobody has points yet: whoever collects rent or builds first takes the lead.');
  const own = mine ?? best.slice(LEADERS).find(isOwn);
  return raceList(best.slice(0, LEADERS), own);
}
