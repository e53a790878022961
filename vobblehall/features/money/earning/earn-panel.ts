import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { COINS, MOVES } from '../../../panel/best-move.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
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
}
