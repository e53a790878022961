import { clearOnPlayerChange } from '../../core/answer-cache.ts';
import { slot } from '../../core/slot.ts';
import { CERR, cErr } from '../../map/sync/action-errors.ts';
import { COINS, MOVES } from '../../panel/best-move.ts';
import { showFailure, v3Head } from '../../panel/kit.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { refreshScreen, V3P } from '../../panel/screens.ts';
import { whenOpened } from '../../panel/when-opened.ts';
import { el } from '../../shared/elements.ts';
import { byPrices } from '../../shared/real.ts';
import { goToStep } from '../guide/go-to-step.ts';
import { readWallStreet, WS } from './wall-street-news.ts';

export function nysePanel(body: HTMLElement) {
  const trade = V3P.stocks
    ? `${byPrices('Trade real stocks', 'Trade stocks')} for city coins and ring`
    : 'Ring';
  v3Head(body, '🏛️ Wall Street', `${trade} the opening bell`);
  const previous = WS.d;
  const line = el('p', 'cnone', 'Opening the trading floor…');
  if (previous) wsRender(body);
  else body.append(line);
  readWallStreet().then(
    (latest) => latest !== previous && refreshScreen('nyse'),
    (error) => {
      if (previous) return;
      line.remove();
      showFailure(body, cErr(error), () => refreshScreen('nyse'));
    },
  );
}

/** The boxes of the Wall Street screen. Features add theirs below. */
export const wsRender = slot(whenOpened(() => import('./wall-street-boxes.ts')));

export function install() {
  CERR.bell_done = 'You already rang the bell today. Come back tomorrow!';
  CG_IT.nyse = {
    icon: '🔔',
    title: 'Opening bell',
    subtitle: 'Ring it daily for free coins',
    groups: { earn: 90 },
    picture: 'nyse',
  };
  V3P.nyse = nysePanel;
  MOVES.bell = {
    place: 101,
    find: ({ free }) =>
      free.includes('nyse') && {
        icon: '🔔',
        title: 'Ring the opening bell',
        text: 'Wall Street pays for it once a day, and more for each day in a row.',
        button: 'To the bell',
        act: () => goToStep('nyse', 'ringBell'),
      },
  };
  COINS.bell = MOVES.bell;
  clearOnPlayerChange('Wall Street', WS);
}
