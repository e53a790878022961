import { toast } from '../../../core/message.ts';
import { leaveOverlays } from '../../../core/overlays.ts';
import { curTab, go } from '../../../core/page/tabs.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { COINS, MOVES, quickestCoins, waitingCoins } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { el } from '../../../shared/elements.ts';
import { earnMoves, freeCoins } from './earn-moves.ts';

export function install() {
  Object.assign(CERR, {
    daily_done: "You already claimed today's reward. Come back tomorrow!",
    bad_step: 'Unknown step.',
    step_open: 'Finish that step first.',
    step_paid: 'You already have the coins for that step.',
  });
  CG_IT.earn = {
    icon: '🪙',
    title: 'Daily reward',
    subtitle: 'Free coins, tasks and the starter route',
    words: 'daily reward coins free',
    groups: { earn: 2 },
    picture: 'pictures/coin.webp',
  };
  V3P.earn = whenOpened(() => import('./earn-screen.ts'), 'soon');
  // Links from the platform's wallet open it.
  if (new URLSearchParams(location.search).get('tab') === 'earn') ZEZO.tabv = 'earn';
  Object.assign(MOVES, earnMoves, { 'free coins': freeCoins });
  COINS['free coins'] = freeCoins;
  toast.wrap('coins that wait', (say) => (text, isWritten, way) => {
    const found = text === CERR.no_coins ? coinsAtHand() : undefined;
    if (found) say(found.text, false, found.way);
    else say(text, isWritten, way);
  });
}

/** Whoever lacks coins first hears of those that are theirs already. */
function coinsAtHand() {
  const { me } = ZEZO;
  const waiting = me ? waitingCoins(me) : 0;
  const { button, act } = (me && waiting && quickestCoins(me, waiting)) || {};
  if (!button || !act) return;
  const press = () => {
    if (act(el('button')) instanceof Promise) return;
    // What isn't done on the spot has opened in the city, below a home or beside the page that the player is on.
    leaveOverlays();
    if (curTab !== 'zezo') go('zezo');
  };
  return { text: `Not enough coins. ${coins(waiting)} wait for you.`, way: { text: button, press } };
}
