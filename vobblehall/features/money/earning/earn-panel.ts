import { closeOverlays } from '../../../core/overlays.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { solutions } from '../../../map/sync/refusing.ts';
import { COINS, MOVES, quickestCoins } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import { showInCity } from '../../../panel/in-the-city.ts';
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
    groups: { earn: 80 },
    picture: 'pictures/coin.webp',
  };
  V3P.earn = whenOpened(() => import('./earn-screen.ts'), 'soon');
  // Links from the platform's wallet open the Earn screen.
  if (new URLSearchParams(location.search).get('tab') === 'earn') ZEZO.tabv = 'earn';
  Object.assign(MOVES, earnMoves, { 'free coins': freeCoins });
  COINS['free coins'] = freeCoins;
  solutions.no_coins = coinsAtHand;
}

/** Tells players who lack coins the quickest way to get some. */
function coinsAtHand() {
  const { me } = ZEZO;
  if (!me) return;
  const { button, act, text, source = '' } = quickestCoins(me) ?? {};
  if (!button || !act) return;
  const press = () => {
    if (act(el('button')) instanceof Promise) return;
    // The move has opened something in the city, which a dialog or another page may cover.
    closeOverlays();
    void showInCity(() => {});
  };
  // Only names the coins that the button collects.
  const waiting = COINS[source]?.waiting?.(me);
  const reason = waiting ? `${coins(waiting)} wait for you.` : text;
  return { message: `Not enough coins. ${reason}`, action: { text: button, press } };
}
