import { HOUR } from '../../../../records/time.ts';
import { ZEZO } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { showUninvited } from '../../../shared/dialog.ts';
import { el } from '../../../shared/elements.ts';
import { collectRent } from '../../home-screen/coins-box.ts';
import { homeOf } from '../../land/homes.ts';
import { lotPicture } from '../../land/lot-picture.ts';
import { dailyWaits, offerDaily } from '../../money/earning/daily-greeting.ts';
import { claimDaily } from '../../money/earning/daily-reward.ts';
import { newsSince, noticeButton } from '../notices.ts';
import { countOnline } from '../social/who-is-online.ts';
import { lastHere, lastSeen, newNearby, storeLastSeen } from './last-seen.ts';
import { showWhoIsOnline } from './online-list.ts';

/** The number of notices on the card. Home shows the others. */
const MAX_NOTICES = 3;

export function greet(gained: number) {
  const { me } = ZEZO;
  const before = lastSeen();
  const left = lastHere();
  if (!me || !before || !left) return;
  const dialog = el('dialog', 'cgreet cwelcome');
  const title = el('h3', null, 'Welcome back!');
  dialog.ariaLabel = title.textContent;
  const rent = Math.round(me.pending);
  const daily = dailyWaits();
  const home = homeOf(me.handle);
  dialog.append(
    home?.item ? lotPicture(home) : el('i', null, '🏙️'),
    title,
    el('p', null, `You were away ${timeAway(cityNow() - left)}. This happened in your city:`),
    figures([
      moneyNews(rent, gained),
      countLabel(newNearby(before, left), 'new building near you', 'new buildings near you'),
      countLabel(countOnline(), 'player online now', 'players online now'),
      [`${me.tiles} / ${me.max_tiles}`, 'your plots'],
    ]),
  );
  dialog.append(eventList(dialog, before.at));
  const row = el('div', 'crow');
  const add = (text: string, act: (button: HTMLButtonElement) => unknown, classes?: string) => {
    const press = (button: HTMLButtonElement) => {
      dialog.close();
      return act(button);
    };
    return v3Btn(row, text, press, classes);
  };
  const hasRent = rent >= 1 && me.balance >= 0;
  const collect = (button: HTMLButtonElement) => {
    // Offers the daily reward now, so that the streak isn't lost. After the rent has arrived, it would interrupt the
    // player.
    if (daily) offerDaily(daily);
    return collectRent(button);
  };
  if (hasRent) add('Collect rent', collect, 'coin');
  if (daily) add(`Daily reward: ${coins(daily.next)}`, claimDaily, 'coin');
  add('See who is online', showWhoIsOnline, hasRent || daily ? 'ghost' : undefined);
  add('Play', () => {}, 'ghost').dataset.meant = 'Play now';
  dialog.append(row);
  showUninvited(dialog);
  // The card may have been open for hours.
  dialog.addEventListener('close', storeLastSeen);
}

/**
 * An agent may have collected the rent. Losses aren't shown: the player has spent the coins on another device, or gets
 * a notice.
 */
function moneyNews(rent: number, gained: number): [string, string] {
  if (gained >= 1 && gained > rent) return [coins(gained), 'more than when you left'];
  return [coins(rent), 'rent waiting for you'];
}

function eventList(dialog: HTMLDialogElement, since: number) {
  const list = el('div', 'cwhat');
  const news = newsSince(since).slice(0, MAX_NOTICES);
  list.append(...news.map((notice) => noticeButton(notice)));
  list.onclick = ({ target }) => {
    if (target !== list) dialog.close();
  };
  return list;
}

function timeAway(elapsed: number) {
  const hours = Math.round(elapsed / HOUR);
  return hours >= 48 ? `${Math.round(hours / 24)} days` : `${hours} hours`;
}

function countLabel(count: number, singular: string, several: string): [number, string] {
  return [count, count === 1 ? singular : several];
}

function figures(all: [figure: string | number, name: string][]) {
  const grid = el('div', 'cfigures');
  for (const [figure, name] of all) {
    const cell = el('div');
    cell.append(el('b', null, figure), el('small', null, name));
    grid.append(cell);
  }
  return grid;
}
