import { CERR } from '../../map/sync/action-errors.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { V3P } from '../../panel/screens.ts';
import { whenOpened } from '../../panel/when-opened.ts';

export function install() {
  Object.assign(CERR, {
    bets_closed: 'Betting is closed for this week. The game ends with the Friday close; new bets open then.',
    already_bet: 'You already placed your bet this week.',
    bad_side: 'Pick Bulls or Bears.',
  });
  CERR.bet_limit = 'That is more than you can bet at your level.';
  CG_IT.game = {
    icon: '🏟️',
    title: 'The Big Game',
    subtitle: 'Bulls vs Bears this week',
    words: 'bet bulls bears nasdaq stadium arena',
    groups: { earn: 120 },
    picture: 'stadium',
  };
  V3P.game = whenOpened(() => import('./big-game-screen.ts'));
}
