import { HOUR } from '../../../../records/time.ts';
import { tellsOnDevice } from '../../../core/notices.ts';
import { part } from '../../../core/parts.ts';
import { verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { tellCoins } from '../../../map/sync/last-visit.ts';
import { cityLoaded } from '../../../map/sync/loading.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { greeted } from '../../../shared/uninvited.ts';
import { greetAtRest, readDaily } from '../../money/earning/daily-greeting.ts';
import { readInbox } from '../messages/inbox-news.ts';
import { tellNotices } from '../notices.ts';
import { readOnline } from '../social/who-is-online.ts';
import { keepLastSeen, lastHere, lastSeen } from './last-seen.ts';

const LONG = 2 * HOUR;
/** In milliseconds. Who comes back reads of the rent at once, whoever is online. */
const PATIENCE = 1500;

const card = part(() => import('./welcome-card.ts'));

/** A card that waits for other windows to close: until it is seen, the player hasn't come back. */
let isWaiting = false;

/** Coins that have come meanwhile. */
let gained = 0;

/** Tells players what has happened while they were away for some hours. */
export function install() {
  tellCoins.wrap('welcome back', (tell) => (change) => {
    // They know what came and went on another device since.
    if (lastHere() !== lastSeen()?.at) return;
    if (wasAway()) gained += change;
    else tell(change);
  });
  tellNotices.wrap('welcome back', (tell) => (notices) => {
    // Whoever hears of the game while it is in the background hears of it all day.
    if (!wasAway() || (document.hidden && tellsOnDevice())) tell(notices);
  });
  cityLoaded.after('welcome back', async () => {
    if (isWaiting) return;
    if (!wasAway()) {
      greeted('rent');
      // A page that nobody looks at may read the city to tell its player of something.
      if (!document.hidden) keepLastSeen();
      return;
    }
    isWaiting = true;
    const news = Promise.allSettled([readOnline(), readInbox()]);
    const late = new Promise((over) => setTimeout(over, PATIENCE));
    await Promise.all([readDaily(), card.bring().catch(() => null), Promise.race([news, late])]);
    // One that nobody has answered tells of an earlier time.
    if (wasAway()) document.querySelector('.cgreet')?.remove();
    greetAtRest(() => {
      isWaiting = false;
      // Another window may have greeted them meanwhile.
      if (wasAway()) card.here?.greet(gained);
      // The page may stay open until they are away again.
      gained = 0;
      keepLastSeen();
      greeted('rent');
    });
  });
  const leave = () => {
    if (document.hidden && !isWaiting) keepLastSeen();
  };
  document.addEventListener('visibilitychange', leave);
}

/** Newcomers who own nothing yet are on their way to the first plot. */
function wasAway() {
  const at = lastHere();
  return at !== undefined && cityNow() - at >= LONG && verified() && Boolean(ZEZO.me?.tiles);
}
