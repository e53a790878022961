import { slot } from '../../core/slot.ts';
import { myKey } from '../../map/plots/identity.ts';
import { ZEZO } from '../../map/state.ts';
import { cityLoaded } from '../../map/sync/loading.ts';
import { V3P } from '../../panel/screens.ts';
import { whenOpened } from '../../panel/when-opened.ts';

/** The tab "Top". Contests add their boxes above it. */
export const topBoard = slot(whenOpened(() => import('./leaderboard-screen.ts')));

/** Raises the player's own row to the values that the game shows, as the board may be stale. */
export function boardMe() {
  const { me, board } = ZEZO;
  const own = me && board.find(({ handle }) => handle.toLowerCase() === myKey());
  if (!own) return;
  own.level = Math.max(own.level, me.level);
  if (Number.isFinite(me.value)) own.value = Math.max(own.value, Math.round(me.value));
}

export function install() {
  V3P.top = topBoard;
  cityLoaded.after('own place', boardMe);
}
