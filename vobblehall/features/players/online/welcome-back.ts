import { HOUR } from '../../../../records/time.ts';
import { canNotifyOnDevice } from '../../../core/notices.ts';
import { part } from '../../../core/parts.ts';
import { verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { reportCoins } from '../../../map/sync/last-visit.ts';
import { cityLoaded } from '../../../map/sync/loading.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { markGreeted } from '../../../shared/uninvited.ts';
import { greetWhenIdle, readDaily } from '../../money/earning/daily-greeting.ts';
import { readInbox } from '../messages/inbox-news.ts';
import { announceNotices } from '../notices.ts';
import { readOnline } from '../social/who-is-online.ts';
import { lastHere, lastSeen, storeLastSeen } from './last-seen.ts';

const MIN_ABSENCE_MS = 2 * HOUR;
/** Milliseconds to wait for the inbox and the players online. The greeting works without them. */
const NEWS_TIMEOUT_MS = 1500;

const card = part(() => import('./welcome-card.ts'));

/** Whether a greeting waits for other dialogs to close. Until then, the player still counts as away. */
let isWaiting = false;

let gained = 0;

/** Greets players who were away for some hours, and shows what has happened. */
export function install() {
  reportCoins.wrap('welcome back', (tell) => (change) => {
    // The player has seen the changes on another device.
    if (lastHere() !== lastSeen()?.at) return;
    if (wasAway()) gained += change;
    else tell(change);
  });
  announceNotices.wrap('welcome back', (tell) => (notices) => {
    // Players who allow notifications on their device get them at once.
    if (!wasAway() || (document.hidden && canNotifyOnDevice())) tell(notices);
  });
  cityLoaded.after('welcome back', async () => {
    if (isWaiting) return;
    if (!wasAway()) {
      markGreeted('rent');
      // A hidden page may reload the city, too, such as for a notice.
      if (!document.hidden) storeLastSeen();
      return;
    }
    isWaiting = true;
    const news = Promise.allSettled([readOnline(), readInbox()]);
    const late = new Promise((over) => setTimeout(over, NEWS_TIMEOUT_MS));
    await Promise.all([readDaily(), card.load().catch(() => null), Promise.race([news, late])]);
    // Removes an earlier greeting that is still open.
    if (wasAway()) document.querySelector('.cgreet')?.remove();
    greetWhenIdle(() => {
      isWaiting = false;
      // Another tab may have greeted the player meanwhile.
      if (wasAway()) card.loaded?.greet(gained);
      // The page may stay open until the next absence.
      gained = 0;
      storeLastSeen();
      markGreeted('rent');
    });
  });
  const storeWhenHidden = () => {
    if (document.hidden && !isWaiting) storeLastSeen();
  };
  document.addEventListener('visibilitychange', storeWhenHidden);
}

/** New players without a plot aren't greeted. */
function wasAway() {
  const at = lastHere();
  return at !== undefined && cityNow() - at >= MIN_ABSENCE_MS && verified() && Boolean(ZEZO.me?.tiles);
}
