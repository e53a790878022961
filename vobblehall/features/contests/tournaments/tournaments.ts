import { CERR } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { showAchievementsSoon } from '../../guide/tell-soon.ts';
import { paidFor, tooLate } from '../../wallet/payments/paid-for.ts';
import { isEntry } from './entries.ts';

export function install() {
  V3P.tourney = whenOpened(() => import('./tournaments-screen.ts'));
  CG_IT.tourney = {
    icon: '🏆',
    title: 'Tournaments',
    mark: 'NEW',
    subtitle: 'Weekly, win $KORL',
    words: 'tournament win korl prize pot compete weekly',
    groups: { compete: 20 },
    picture: 'dd_spire',
  };
  Object.assign(CERR, {
    tourney_not_live: 'Tournaments open as soon as the tournament contract is live.',
    bad_tourney: 'That tournament does not exist.',
    entries_closed: 'Entries for this tournament are closed.',
    already_in: 'You are already in this tournament.',
    park_first: 'Build something in your Zire Vivi first: until then, nobody can like it.',
    clan_late: 'You joined your clan too late for this tournament. You can play with it from Monday on.',
    underpaid:
      'The payment was too small. Its part of the pot goes back to your wallet after the tournament.',
    no_intent: 'That entry expired. Try again.',
    wrong_tourney: 'That payment was for another tournament.',
    no_tourney_event: 'No tournament entry found in that transaction.',
  });
  tooLate.set('entries_closed', 'Your payment arrived after the entries closed.');
  tooLate.set('already_in', 'You were in already.');
  tooLate.set('no_clan', 'You have left your clan meanwhile.');
  tooLate.set('clan_late', 'You have changed your clan meanwhile.');
  paidFor.after('achievements of tournaments', (purchase) => isEntry(purchase) && showAchievementsSoon());
}
